-- The skins that fit a general, one at a time.
-- From the layout: picture, worn, previous, next, title, general, bonus, source, owned, wear, wear_caption, close_button.
local requests = require 'card_requests'
local lists = require 'lists'

local window = require 'script_window' (FULLSCREENUI.UI_Card_Skin_Detail_Panel)
local cards = cs.CreateInstance('SYSCardSystem')
local guid, skins, place, drawn

local function fits(skin, card)
  for _, id in ipairs(lists.copy(skin.arrCardID)) do
    if id == card:GetCsvId() then
      return skin.nTroopID == card:TroopID()
    end
  end
  return false
end

local function is_worn()
  return requests.card(guid):GetSkinId() == skins[place].id
end

local function owned()
  return cs.GetResourceNum(ERewardType.RG_CARD_SKIN, skins[place].id)
end

local function show()
  local skin = skins[place]
  cs.LoadUITextureColored(window.picture, skin.strSkinTexPath)
  cs.SetText(window.title, skin.strSkinName)
  cs.SetText(window.general, requests.card(guid):Name())
  for row, bonus in ipairs { skin.nWuLi, skin.nZhiLi, skin.nBingLi } do
    cs.SetText(window.bonus[row], '+' .. bonus)
  end
  cs.SetText(window.source, skin.strGetWayStr)
  cs.SetText(window.owned, cs.LanFormat('CardSkin_Owned', owned() + (is_worn() and 1 or 0)))
  cs.SetText(window.wear_caption, cs.Lan(is_worn() and 'CardSkin_TakeOff' or 'CardSkin_Wear'))
  cs.SetActive(window.worn, is_worn())
  cs.SetActive(window.previous, #skins > 1)
  cs.SetActive(window.next, #skins > 1)
  drawn = cards:GetDirtyFlag()
end

local function turn(step)
  place = (place - 1 + step) % #skins + 1
  show()
end

local function change()
  if not is_worn() and owned() < 1 then
    return requests.tell(cs.Lan('CardSkin_NotOwned'))
  end
  requests.ask(ProtocolType.CS_CARD_SKIN_CHANGE, ProtocolType.SC_CARD_SKIN_CHANGE, { guid, is_worn() and 0 or skins[place].id })
end

function window.Awake()
  window:closes_by(window.close_button)
  cs.AddClick(window.previous, function() turn(-1) end)
  cs.AddClick(window.next, function() turn(1) end)
  cs.AddClick(window.wear, change)
end

function window.Update()
  if guid and drawn ~= cards:GetDirtyFlag() then
    show()
  end
end

function window.set_open_id(first, card_guid)
  guid, skins = card_guid, {}
  for _, skin in ipairs(cs.GetCsvList('CSVCardSkin')) do
    if fits(skin, requests.card(guid)) then
      skins[#skins + 1] = skin
      place = skin.id == first.id and #skins or place
    end
  end
  show()
end

return window
