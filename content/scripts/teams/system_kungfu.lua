-- The kungfu mode as the server tells it, each time as a whole. The fight panel hears of news by the hook kungfu_changed.
local hooks = require 'hooks'

local system = {}

function system.response_kungfu_info(info)
  system.info = info
  hooks.call('kungfu_changed')
end

return system
