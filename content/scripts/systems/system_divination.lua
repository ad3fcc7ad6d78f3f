-- The oracle of the card shop.
local lists = require 'lists'

local system = {}

-- The player's stage or his free questions have changed.
function system.OnResolveData()
  local window = cs.GetUIObject(FULLSCREENUI.UI_CARD_SHOP)
  local page = window and cs.GetComponent(window, 'UICardShop').m_kDivinationPanel
  if page and page.ActiveInScene then
    cs.GetComponent(page, 'UICardShopOracle'):Draw()
  end
end

-- The gifts of a question, which come to no other reward box.
function system.OnRewardHandle(rewards)
  local lines = {}
  for i, reward in ipairs(lists.copy(rewards)) do
    lines[i] = ('%d|%d|%d'):format(reward.EType, reward.kParam[0], reward.nCount)
  end
  local source = cs.GetCsvList('CSVRewardSourceType', 'nRewardSourceType', ERewardSourceType.RST_DIVINATION)[1]
  cs.ShowRewardBoxInfoByTable(lines, source.strName)
end

return system
