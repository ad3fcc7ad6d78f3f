-- The red dots. None is worked out yet; whoever draws one can hear when it has to be worked out anew.
local hooks = require 'hooks'

local red_point = {}

function red_point.point_calculate_by_id(id)
  hooks.call('red_point_stale', id)
end

return red_point
