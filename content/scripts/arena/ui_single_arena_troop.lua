-- The three troops with which somebody fights in the grand arena.
-- From the layout: outside, close_button, heading, armies, powers.
local window = require 'script_window' (FULLSCREENUI.UI_SingleArenaTroop_Panel)
local arena = cs.CreateInstance('SYSSingleArenaSystem')

function window.Awake()
  window:closes_by(window.outside, window.close_button)
end

function window.Start(_, region, player, name)
  cs.SetText(window.heading, name)
  window:hear('arena_troops', function(_, told, troops)
    for place, troop in ipairs(told == player and troops or {}) do
      window.armies[place]:SetCards(troop.csvid, troop.cardskinid)
      cs.SetText(window.powers[place], cs.NumberInFull(troop.zhanli))
    end
  end)
  arena:GetPlayerTroopData(region, player)
end

return window
