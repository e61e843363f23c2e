const toStandard = 'zscale=t=linear:npl=203,format=gbrpf32le,zscale=p=bt709,tonemap=mobius:desat=0,zscale=t=bt709'

/** Brings the brighter and richer colours of newer phones into the range that every screen shows. */
export const standardColours = `${toStandard}:m=bt709:r=tv,format=yuv420p`

const screen = 'setparams=color_primaries=bt709:color_trc=bt709:colorspace=bt709:range=tv'

/**
 * Nearly the same for whole clips, in a third of the time: each colour is looked up in a table that is made once for the
 * way in which the clip tells brightness.
 */
export function standardColoursByTable(transfer: string): string {
  const told = `setparams=color_primaries=bt2020:color_trc=${transfer}:colorspace=gbr:range=pc`
  return [
    'format=rgb24[film]',
    `haldclutsrc=8:d=0.04,format=gbrp16le,${told},${toStandard}:r=pc,format=rgb24[table]`,
    `[film][table]haldclut,scale=out_color_matrix=bt709:out_range=tv,format=yuv420p,${screen}`,
  ].join(';')
}
