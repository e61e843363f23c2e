import type { HttpStatusReference } from '@/domain/services/developer/reference_tools'

export const httpStatuses: readonly HttpStatusReference[] = [
  { code: 100, reason: 'Continue', description: '请求可以继续' },
  { code: 200, reason: 'OK', description: '请求成功' },
  { code: 201, reason: 'Created', description: '资源已创建' },
  { code: 204, reason: 'No Content', description: '成功但无响应正文' },
  { code: 301, reason: 'Moved Permanently', description: '永久重定向' },
  { code: 302, reason: 'Found', description: '临时重定向' },
  { code: 304, reason: 'Not Modified', description: '缓存仍然有效' },
  { code: 400, reason: 'Bad Request', description: '请求格式错误' },
  { code: 401, reason: 'Unauthorized', description: '需要身份认证' },
  { code: 403, reason: 'Forbidden', description: '服务器拒绝访问' },
  { code: 404, reason: 'Not Found', description: '资源不存在' },
  { code: 409, reason: 'Conflict', description: '资源状态冲突' },
  { code: 422, reason: 'Unprocessable Content', description: '内容语义校验失败' },
  { code: 429, reason: 'Too Many Requests', description: '请求频率过高' },
  { code: 500, reason: 'Internal Server Error', description: '服务器内部错误' },
  { code: 502, reason: 'Bad Gateway', description: '上游服务响应无效' },
  { code: 503, reason: 'Service Unavailable', description: '服务暂时不可用' },
  { code: 504, reason: 'Gateway Timeout', description: '上游服务超时' },
]
