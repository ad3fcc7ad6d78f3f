-- The talents that a general learns against his fate. From the layout: talents, talent.
local requests = require 'card_requests'
local lists = require 'lists'

local page = {}
local rows = {}
local shown = {}

-- "1 2|3 4" becomes { { 1, 2 }, { 3, 4 } }.
local function entries(cell)
  local list = {}
  for entry in cell:gmatch('[^|]+') do
    local numbers = {}
    for number in entry:gmatch('%S+') do
      numbers[#numbers + 1] = tonumber(number)
    end
    list[#list + 1] = numbers
  end
  return list
end

-- A shining star keeps the talents of the form that he came from.
local function talents_of(card)
  local own = card.CsvCard
  local list = {}
  for _, talent in ipairs(cs.GetCsvList('CSVRebelFate')) do
    if talent.nCardID == own.id or (own.nQuality == ECardQuality.CQ_ShiningStar and talent.nCardID == own.nParentID) then
      list[#list + 1] = talent
    end
  end
  return list
end

local function levels_of(card)
  local learned = card:GetRebelFateTalent()
  local levels = {}
  for _, talent in ipairs(lists.copy(learned and learned.values)) do
    levels[talent.key] = talent.value
  end
  return levels
end

-- One of a talent's conditions is enough. Nothing when it is open.
local function why_closed(talent, levels, names)
  local conditions = entries(talent.strTalentLimit)
  for _, needed in ipairs(conditions) do
    if needed[1] == 0 or (levels[needed[1]] or 0) >= needed[2] then
      return nil
    end
  end
  local first = not levels[talent.nTalentID] and conditions[1]
  return first and cs.LanFormat('CardFate_Needs', names[first[1]], first[2]) or nil
end

local function gain_of(talent)
  local gains = {}
  for _, gain in ipairs { { 'Wuli', talent.nIncreaseWu }, { 'Zhili', talent.nIncreaseZhi }, { 'Bingli', talent.nIncreaseBing } } do
    if gain[2] > 0 then
      gains[#gains + 1] = ('%s +%d'):format(cs.Lan(gain[1]), gain[2])
    end
  end
  return #gains > 0 and '\n' .. cs.LanFormat('CardFate_Gain', table.concat(gains, '  ')) or ''
end

local function show(line, guid, talent, level, closed)
  local row = line.all
  local icon, rank, title, gain, condition = cs.FindObjects(row, 'icon', 'UIPicture', 'level', 'UILabel', 'title', 'UILabel',
    'gain', 'UILabel', 'condition', 'UILabel')
  local is_full = level >= talent.nMaxSkillLv
  cs.SetSceneObjectName(row, 'Fate' .. talent.nTalentID)
  cs.LoadUITextureColored(icon, talent.strIconPath)
  icon.Greyed = level == 0
  cs.SetText(rank, ('%d/%d'):format(level, talent.nMaxSkillLv))
  cs.SetText(title, talent.strName)
  cs.SetText(gain, talent.strDesc .. gain_of(talent))
  cs.SetText(condition, closed or '')
  cs.SetActive(condition.Owner, closed ~= nil)
  cs.SetActive(cs.FindRecursive(row, 'offer'), not closed and not is_full)
  cs.SetActive(cs.FindRecursive(row, 'max'), is_full)

  local prices = entries(talent.strUpgradeRes)
  for place, cost in ipairs { cs.FindObjects(row, 'cost1', 'UICost', 'cost2', 'UICost') } do
    cost:ShowPrice(unpack(prices[place] or { 0, 0, 0 }))
  end
  cs.SetClick(cs.FindRecursive(row, 'raise'), function()
    if requests.can_pay(prices) then
      requests.ask(ProtocolType.CS_CARD_REBEL_FATE_TALENT, ProtocolType.SC_CARD_REBEL_FATE_TALENT, { guid, talent.nTalentID })
    end
  end)
end

function page.set_data(guid)
  local card = requests.card(guid)
  local talents, levels, names, total = talents_of(card), levels_of(card), {}, 0
  lists.fill(rows, page.talents, page.talent, talents, function(row, talent)
    local level = levels[talent.nTalentID] or 0
    names[talent.nTalentID] = talent.strName
    total = total + level
    show(row, guid, talent, level, why_closed(talent, levels, names))
  end)

  if guid == shown.guid and total > shown.total then
    requests.cheer()
  end
  shown = { guid = guid, total = total }
end

return page
