-- The spirits that the player holds, among his other things. A tap shows one.
-- From the layout: places, place, none, view, hint.
local system = require 'system_spirit'
local hooks = require 'hooks'

local RG_SPIRIT = 106

local page = {}
local places, icons = {}, {}

local function show(guid)
  cs.SetActive(page.view, guid ~= nil)
  cs.SetActive(page.hint, not guid and #places > 0)
  if guid then
    cs.GetLuaScript(page.view).SetDataById(guid)
  end
end

function page.refresh()
  local spirits = {}
  for _, spirit in pairs(system.all()) do
    spirits[#spirits + 1] = spirit
  end
  table.sort(spirits, function(a, b) return a.csvID ~= b.csvID and a.csvID > b.csvID or a.csvID == b.csvID and a.guid < b.guid end)

  for number, spirit in ipairs(spirits) do
    if not icons[number] then
      places[number] = cs.CloneUi(page.places, page.place)
      icons[number] = cs.GetResIcon()
      cs.SetSceneObjectName(places[number], 'HeldSpirit' .. number)
      cs.AddChild(places[number], icons[number].Owner)
    end
    icons[number]:SetResData(cs.FillResDataByNum(RG_SPIRIT, spirit.csvID, 1))
    cs.SetClick(places[number], function() show(spirit.guid) end)
  end
  for number, place in ipairs(places) do
    cs.SetActive(place, number <= #spirits)
  end
  cs.SetActive(page.none, #spirits == 0)
  cs.RepositionNow(page.places)
  show(nil)
end

function page.Awake()
  hooks.add('spirits_changed', page.refresh)
  page.refresh()
end

function page.OnDestroy()
  hooks.remove('spirits_changed', page.refresh)
end

return page
