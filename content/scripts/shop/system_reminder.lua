-- The first city of a day's first login opens the reminder of the gift bags, if there are any.
local hooks = require 'hooks'

local UI_CASH_GIFT_BAG_REMINDER = 135

local system = {}

function system.listen()
  hooks.add('level_loaded', function(level)
    local shop = cs.CreateInstance('SYSShopSystem')
    if cs.IsInCityScene(level) and shop:IsDailyFirstLogin() and shop:IsShowGiftBagReminder() then
      cs.ShowScriptUi(UI_CASH_GIFT_BAG_REMINDER, false)
    end
  end)
end

return system
