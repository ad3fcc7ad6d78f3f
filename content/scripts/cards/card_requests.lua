-- What the script pages of a card share: the card itself, and asking the server to change it.
local requests = {}

function requests.card(guid)
  return cs.CreateInstance('SYSCardSystem'):FindOneCard(guid)
end

requests.ask = cs.AskServer

function requests.tell(text)
  cs.CreateInstance('SYSInfoSystem'):AddUIMessageNotice(text, 0)
end

-- A price is { kind, parameter, count }. Tells the player of the first that he can't pay, and where to get it.
function requests.can_pay(prices)
  for _, price in ipairs(prices) do
    local shortage = cs.CheckResource(price[3], price[1], price[2])
    if shortage ~= '' then
      -- The tip of a stone or a material tells of all of its kind.
      cs.ShowItemTipLua(price[1], cs.IsSpecialRewardType(price[1]) and price[2] or -1)
      requests.tell(shortage)
      return false
    end
  end
  return true
end

function requests.cheer()
  cs.PlaySound(AUDIO_TYPE.AT_UI_WIDGET, 'Audio/UIAudio/UpgradeAudio')
end

return requests
