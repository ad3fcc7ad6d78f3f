-- The destiny of a shining star: exp fills the five steps of a level, and a price opens it.
-- From the layout: level, points, steps, step_points, bar, exp, skills, filling, stone_cost, add, opening, open_cost, open, fulfilled.
local requests = require 'card_requests'
local destiny = require 'system_destiny'

local page = {}
local shown = {}

local function level_row(card, level)
  local style = cs.FindCsvItem('CSVMingMenStyle', card:Style())
  local id = style and style.arrMingMen[level - 1]
  return id and id ~= 0 and cs.FindCsvItem('CSVMingMen', id) or nil
end

-- The skill of the level reached, and below it that of the coming one.
local function show_skills(guid, reached, coming)
  local rows = { reached or coming, reached and coming }
  for place, entry in ipairs(page.skills) do
    local row = rows[place]
    local skill = row and cs.FindCsvItem('CSVPassiveSkill', row.nSoldierA)
    cs.SetActive(entry.Owner, skill ~= nil)
    if skill then
      local note = cs.Lan(row == reached and 'CardDetail_BondMet' or 'CardDestiny_NextSkill')
      entry:Show(row.sIcon, row.sDesc, note, skill.strName .. cs.Lan('Colon') .. cs.GetPassiveSkillDesc(guid, skill.id))
      entry.m_kMedal.m_kTexIcon.Greyed = row ~= reached
    end
  end
end

local function show_steps(row, exp, full)
  for step, star in ipairs(page.steps) do
    cs.SetActive(star, exp >= step * row.nMingWeiExpEach)
    cs.SetText(page.step_points[step], '+' .. row.arrMingWei[step - 1])
  end
  page.bar.value = exp / full
  cs.SetText(page.exp, ('%d/%d'):format(exp, full))
end

-- A tap fills the next step, as far as the stones go.
local function offer_exp(guid, row, exp)
  local stone = cs.GetCsvList('CSVMingWeiStone')[1]
  local needed = math.ceil((row.nMingWeiExpEach - exp % row.nMingWeiExpEach) / stone.nExp)
  page.stone_cost:ShowNeed(stone.nType, stone.nSubType, needed)
  cs.SetClick(page.add, function()
    if requests.can_pay { { stone.nType, stone.nSubType, 1 } } then
      destiny.add_exp(guid, math.min(needed, cs.GetResourceNum(stone.nType, stone.nSubType)))
    end
  end)
end

local function offer_opening(guid, row)
  local price = { row.nCostStoneNum[0], row.nCostStoneNum[1], row.nMingHeResCount }
  page.open_cost:ShowNeed(unpack(price))
  cs.SetClick(page.open, function()
    if requests.can_pay { price } then
      destiny.open(guid)
    end
  end)
end

function page.set_data(guid)
  local card = requests.card(guid)
  local level, points = card.MingMenLvl, card.TianMingJiangli
  local reached, coming = level_row(card, level), level_row(card, level + 1)
  local row = coming or reached
  local full = #page.steps * row.nMingWeiExpEach
  local exp = coming and card.MingWeiExp or full

  cs.SetText(page.level, cs.LanFormat('CardDestiny_Level', level))
  cs.SetText(page.points, cs.LanFormat('CardDestiny_Points', points, cs.NumberInFull(card.TianMingZhanli)))
  show_steps(row, exp, full)
  show_skills(guid, reached, coming)
  cs.SetActive(page.filling, exp < full)
  cs.SetActive(page.opening, coming ~= nil and exp >= full)
  cs.SetActive(page.fulfilled, coming == nil)
  offer_exp(guid, row, exp)
  offer_opening(guid, row)

  if guid == shown.guid and points > shown.points then
    requests.cheer()
  end
  shown = { guid = guid, points = points }
end

return page
