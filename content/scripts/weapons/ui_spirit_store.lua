-- The spirits that the player holds, among his other things. A tap shows one.
-- From the layout: places, place, none, view, hint, figure, picture.
local system = require 'system_spirit'
local hooks = require 'hooks'
local lists = require 'lists'

local page = {}
local places = {}

local function show(guid)
  cs.SetActive(page.view, guid ~= nil)
  cs.SetActive(page.hint, not guid and #places > 0)
  cs.SetActive(page.figure, guid ~= nil)
  if guid then
    cs.GetLuaScript(page.view).SetDataById(guid)
    cs.LoadUITextureColored(page.picture, cs.FindCsvItem('CSVMagicWeaponSpirit', GetSpiritData(guid).csvID).strSprite)
  end
end

function page.refresh()
  local spirits = {}
  for _, spirit in pairs(system.all()) do
    spirits[#spirits + 1] = spirit
  end
  table.sort(spirits, function(a, b) return a.csvID ~= b.csvID and a.csvID > b.csvID or a.csvID == b.csvID and a.guid < b.guid end)

  lists.fill(places, page.places, page.place, spirits, function(place, spirit)
    place.icon:SetResData(cs.FillResDataByNum(ERewardType.RG_Spirit, spirit.csvID, 1))
    cs.SetClick(place.all, function() show(spirit.guid) end)
  end, function(place, number)
    place.icon = cs.GetResIcon()
    cs.SetSceneObjectName(place.all, 'HeldSpirit' .. number)
    cs.AddChild(place.all, place.icon.Owner)
  end)
  cs.SetActive(page.none, #spirits == 0)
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
