-- The red dot of a tab at the left edge. The client says which point it shows; most tabs have none.
local hooks = require 'hooks'

local tab = {}

local function show()
  cs.SetActive(tab.dot, GetRedPointData(tab.point) ~= nil)
end

-- A tab that was named before it has begun has no dot yet.
function tab.OnEnable()
  if tab.point and tab.dot then
    hooks.add('update', show)
  end
end

function tab.OnDisable()
  hooks.remove('update', show)
end

tab.OnDestroy = tab.OnDisable

function tab.OnUpdateParams(_, _, point)
  tab.OnDisable()
  tab.point = tonumber(point)
  tab.OnEnable()
end

function tab.Start(owner, ...)
  tab.dot = cs.GetChildByIndex(owner, 0)
  tab.OnUpdateParams(...)
end

return tab
