-- The next step of a weapon: what it brings, what it takes, and the button.
-- From the layout: stage, gains_box, gains, sign, note, offer_box, cost_grid, costs, act, caption, closed.
local requests = require 'card_requests'
local growth = require 'system_weapon_growth'
local lists = require 'lists'

local step = {}
local shown = {}

-- A step without gains of its own has a sign in their place.
function step.show(stage, note, gains)
  cs.SetText(step.stage, stage)
  cs.SetText(step.note, note)
  cs.SetActive(step.gains_box, gains ~= nil)
  cs.SetActive(step.sign, not gains)
  for place, gain in ipairs(lists.copy(gains)) do
    cs.SetText(step.gains[place], '+' .. gain)
  end
end

-- why_closed takes the place of the button; a question comes before a step that can't be taken back.
-- Plays the show of a success when the weapon has reached more than when it was last shown.
function step.offer(operation, weapon, partner, reached, caption, why_closed, question)
  local prices = cs.GetWeaponPrices(weapon.Guid, operation, partner)
  why_closed = why_closed or (not prices and cs.Lan('Weapon_LastStep')) or nil
  cs.SetActive(step.offer_box, not why_closed)
  cs.SetActive(step.closed.Owner, why_closed ~= nil)
  cs.SetText(step.closed, why_closed or '')
  cs.SetText(step.caption, caption)
  for place, cost in ipairs(step.costs) do
    cost:ShowNeed(unpack(prices and prices[place] or { 0, 0, 0 }))
  end
  cs.RepositionNow(step.cost_grid)
  local function go()
    growth.ask(operation, weapon.Guid, partner)
  end
  cs.SetClick(step.act, function()
    if not requests.can_pay(prices) then
      return
    elseif question then
      cs.ShowConfirmBox { content = question, prices = prices, confirm = go }
    else
      go()
    end
  end)

  if weapon.Guid == shown.guid and reached > shown.reached then
    requests.cheer()
  end
  shown = { guid = weapon.Guid, reached = reached }
end

return step
