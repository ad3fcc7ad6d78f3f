-- The first city of a day's first login opens the reminder of the gift bags, if there are any.
-- That of the bandits comes once in their season.
local hooks = require 'hooks'

local system = {}

function system.listen()
  hooks.add('level_loaded', function(level)
    local shop = cs.CreateInstance('SYSShopSystem')
    if cs.IsInCityScene(level) and shop:IsDailyFirstLogin() and shop:IsShowGiftBagReminder() then
      cs.ShowScriptUi(FULLSCREENUI.UI_CashGiftBag_Reminder, false)
    end

    local bandits = cs.CreateInstance('SYSBanditSystem')
    if cs.IsInCityScene(level) and bandits:GetBanditInfo() and not bandits:GetIsNotice() then
      cs.ShowScriptUi(FULLSCREENUI.UI_Common_Reminder, false)
      require('system_bandit').notice()
    end
  end)
end

return system
