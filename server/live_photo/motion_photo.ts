/**
 * A photo that moves, in the public "Motion Photo format 1.0": a JPEG that tells in its XMP of the film behind it. Older
 * viewers read the film's place from `MicroVideoOffset`.
 */
export function motionPhoto(jpeg: Uint8Array, film: Uint8Array): Buffer {
  const xmp = Buffer.from(`http://ns.adobe.com/xap/1.0/\0${description(film.length)}`)
  const head = Buffer.from([0xff, 0xd8, 0xff, 0xe1, 0, 0])
  head.writeUInt16BE(xmp.length + 2, 4)
  return Buffer.concat([head, xmp, jpeg.subarray(2), film])
}

const description = (filmBytes: number) => `<x:xmpmeta xmlns:x="adobe:ns:meta/">
<rdf:RDF xmlns:rdf="http://www.w3.org/1999/02/22-rdf-syntax-ns#">
<rdf:Description rdf:about=""
 xmlns:GCamera="http://ns.google.com/photos/1.0/camera/"
 xmlns:Container="http://ns.google.com/photos/1.0/container/"
 xmlns:Item="http://ns.google.com/photos/1.0/container/item/"
 GCamera:MotionPhoto="1"
 GCamera:MotionPhotoVersion="1"
 GCamera:MotionPhotoPresentationTimestampUs="0"
 GCamera:MicroVideo="1"
 GCamera:MicroVideoVersion="1"
 GCamera:MicroVideoOffset="${filmBytes}"
 GCamera:MicroVideoPresentationTimestampUs="0">
<Container:Directory><rdf:Seq>
<rdf:li rdf:parseType="Resource"><Container:Item Item:Mime="image/jpeg" Item:Semantic="Primary" Item:Length="0" Item:Padding="0"/></rdf:li>
<rdf:li rdf:parseType="Resource"><Container:Item Item:Mime="video/mp4" Item:Semantic="MotionPhoto" Item:Length="${filmBytes}" Item:Padding="0"/></rdf:li>
</rdf:Seq></Container:Directory>
</rdf:Description>
</rdf:RDF>
</x:xmpmeta>`
