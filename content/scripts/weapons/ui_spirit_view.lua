-- One spirit: what it is, what it gives at its level, and what three of its kind do.
-- From the layout: border, picture, level, title, stars, gains, suit.
local view = {}

local NAMES = { 'Wuli', 'Zhili', 'Bingli' }

-- The row of an attribute at a level; the last one of the attribute beyond its highest.
local function attribute(id, level)
  local found
  for _, row in ipairs(cs.GetCsvList('CSVMagicWeaponSpiritAttr')) do
    if row.nType == id then
      found = row
      if row.nLevel == level then
        break
      end
    end
  end
  return found
end

local function gains(ids, talent, level)
  local added, shares = { 0, 0, 0 }, { 0, 0, 0 }
  local function count(row)
    if row then
      for place, pair in ipairs { { row.WuLi, row.fWuli }, { row.ZhiLi, row.fZhiLi }, { row.BingLi, row.fBingLi } } do
        added[place] = added[place] + pair[1]
        shares[place] = shares[place] + pair[2] - 1
      end
    end
  end
  for place = 1, math.min(#ids, 2) do
    count(attribute(ids[place - 1], level))
  end
  count(attribute(talent, 0))

  local texts = {}
  for place, name in ipairs(NAMES) do
    if added[place] > 0 then
      texts[#texts + 1] = ('%s +%d'):format(cs.Lan(name), added[place])
    end
    if shares[place] > 0.001 then
      texts[#texts + 1] = ('%s +%d%%'):format(cs.Lan(name), math.floor(shares[place] * 100 + 0.5))
    end
  end
  return table.concat(texts, '   ')
end

-- The talents that a spirit teaches, with the level from which it does if that is yet to come.
local function lessons(ids, level)
  local names, from = {}, level
  for place = 1, math.min(#ids, 2) do
    for _, row in ipairs(cs.GetCsvList('CSVMagicWeaponSpiritAttr')) do
      if row.nType == ids[place - 1] and row.nLevel >= level and row.SkillID ~= 0 then
        names[#names + 1], from = cs.FindCsvItem('CSVPassiveSkill', row.SkillID).strName, row.nLevel
        break
      end
    end
  end
  local text = table.concat(names, cs.Lan('UI_Tip_And'))
  return from == level and text or cs.LanFormat('Weapon_SpiritTeaches', from, text)
end

local function show(row, ids, talent, level)
  cs.LoadUITextureColored(view.border, row.strBorder)
  cs.LoadUITextureColored(view.picture, row.strSprite)
  cs.SetText(view.level, cs.LanFormat('Card_Level', level))
  cs.SetText(view.title, row.strName)
  cs.SetText(view.gains, gains(ids, talent, level) .. '\n' .. lessons(ids, level))
  local suit = cs.FindCsvItem('CSVPassiveSkill', row.nSkillBase)
  cs.SetText(view.suit, cs.LanFormat('Weapon_SpiritSuit', suit.strName, suit.strDesc))
  for place, star in ipairs(view.stars) do
    cs.SetActive(star, place <= row.nStar)
  end
end

-- A spirit that the player holds.
function view.SetDataById(id)
  local spirit = GetSpiritData(id)
  if spirit then
    show(cs.FindCsvItem('CSVMagicWeaponSpirit', spirit.csvID), spirit.baseAttrID, spirit.talentAttrID, spirit.level)
  end
end

-- One that he could get.
function view.SetDataByRow(id)
  local row = cs.FindCsvItem('CSVMagicWeaponSpirit', id)
  if row then
    show(row, row.nAttrLootID, row.nTalentAttrLootID, 1)
  end
end

return view
