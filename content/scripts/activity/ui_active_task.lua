-- The task board: a page for the line of stations, one for today, one for the activities that stand among the tasks.
-- From the layout: beside, shut, tabs, scroll, rows, row, chests, chest, head, note, empty.
local MAIN, TODAY, EVENTS = 1, 2, 3

local system = require 'system_active_task'
local window = require 'script_window' (FULLSCREENUI.UI_ActiveTask_Panel)
local lists = require 'lists'
local show_icons = require 'reward_icons'

local page = MAIN
local rows, chests, offered, places = {}, {}, {}, {}
local seen

local function rewards_of(...)
  local list = {}
  for _, text in ipairs { ... } do
    if text:find('|', 1, true) then
      list[#list + 1] = cs.FillResData(text)
    end
  end
  return list
end

-- The buttons get names of their own, by which a route finds them.
local function add_row(row, place)
  row.icons, row.claim, row.go = {}, cs.FindRecursive(row.all, 'claim'), cs.FindRecursive(row.all, 'go')
  row.next = cs.FindRecursive(row.all, 'next')
  cs.SetSceneObjectName(row.claim, 'Claim' .. place)
  cs.SetSceneObjectName(row.go, 'Go' .. place)
  cs.SetSceneObjectName(row.next, 'Next' .. place)
end

-- A line: text, progress, rewards, state, claim, go, next.
local function draw(parts, line)
  local row, claim, go = parts.all, parts.claim, parts.go
  local title, progress = cs.FindObjects(row, 'title', 'UILabel', 'progress', 'UILabel')
  cs.SetText(title, line.text)
  cs.SetText(progress, line.progress or '')
  show_icons(parts.icons, cs.FindRecursive(row, 'rewards'), line.rewards)

  cs.SetActive(claim, line.state == EActivityrRewardState.EABT_Enable)
  cs.BindPromptForButton(claim, true)
  cs.SetActive(cs.FindRecursive(row, 'done'), line.state == EActivityrRewardState.EABT_Finish)
  cs.SetActive(go, line.state ~= EActivityrRewardState.EABT_Enable and line.state ~= EActivityrRewardState.EABT_Finish and line.go ~= nil)
  cs.SetClick(claim, line.claim or window.OnReturn)
  cs.SetClick(go, line.go or window.OnReturn)
  cs.SetActive(parts.next, line.next ~= nil)
  cs.SetClick(parts.next, line.next or window.OnReturn)
end

-- The troop leader with the lowest level costs least to raise, and the army gains by it.
local function show_lowest()
  cs.ShowScriptUi(FULLSCREENUI.UI_BUDUI, true, cs.GetLowestTroop())
end

local function task_line(told, row, rewards)
  local kind, needed = cs.FindCsvItem('CSVActiveTaskType', row.nType), tonumber(row.strParam)
  return {
    key = told.id,
    text = (kind.strTypeDescribe:gsub('{0}', cs.NumberInFull(needed))),
    progress = cs.NumberInFull(math.min(told.progress, needed)) .. '/' .. cs.NumberInFull(needed),
    rewards = rewards,
    state = told.state,
    claim = function() system.claim(told) end,
    go = kind.nInterface > 0 and function()
      local closed = cs.ClosedSystemOf(cs.FindCsvItem('CSVUiSwitch', kind.nInterface).nUiType)
      if closed then
        return cs.ShowConfirmBox(cs.GetSystemOpenDesc(closed))
      end
      window:close()
      if row.nType == ActiveTaskType.TYP_UPGRADE_CARD then
        show_lowest()
      else
        cs.JumpToNewUI(kind.nInterface)
      end
    end or nil,
  }
end

-- What can be taken comes first, what is done last. The lines keep their places while the page is open, so that a player who
-- claims downwards finds each. Where something was just taken, the next tap takes what still waits, and leads nowhere else.
local function by_use(lines)
  local waiting
  for place, line in ipairs(lines) do
    local ready, done = line.state == EActivityrRewardState.EABT_Enable, line.state == EActivityrRewardState.EABT_Finish
    offered[line.key] = offered[line.key] or ready
    places[line.key] = places[line.key] or (ready and 1 or done and 3 or 2) * 1000 + place
    line.go = not offered[line.key] and line.go or nil
    waiting = waiting or ready and line.claim or nil
  end
  for _, line in ipairs(lines) do
    line.next = offered[line.key] and line.state ~= EActivityrRewardState.EABT_Enable and waiting or nil
  end
  table.sort(lines, function(a, b) return places[a.key] < places[b.key] end)
  return lines
end

local function main_lines()
  local lines = {}
  local station = system.lines(EActiveTaskList.Station)[1]
  if not station then
    return lines, cs.Lan('Task_LineDone'), ''
  end

  local node = cs.FindCsvItem('CSVActiveTaskMainNode', station.id)
  lines[1] = {
    text = cs.Lan('Task_StationGift'),
    rewards = rewards_of(node.strReward),
    state = station.state,
    claim = function() system.claim(station) end,
  }
  for _, told in ipairs(system.lines(EActiveTaskList.MainTask)) do
    local row = cs.FindCsvItem('CSVActiveTaskMain', told.id)
    lines[#lines + 1] = task_line(told, row, rewards_of(row.nReward1, row.nReward2, row.nReward3))
  end
  return lines, cs.LanFormat('Task_Station', station.id, node.strName), cs.Lan('Task_StationNote')
end

local function add_chest(chest, place)
  chest.icons, chest.claim = {}, cs.FindRecursive(chest.all, 'claim')
  cs.SetSceneObjectName(chest.claim, 'Chest' .. place)
end

local function show_chest(chest, line)
  local row = cs.FindCsvItem('CSVActiveTaskDailyReward', line.id)
  show_icons(chest.icons, cs.FindRecursive(chest.all, 'icon'), rewards_of(row.strNormalReward))
  cs.SetText(cs.FindObjects(chest.all, 'points', 'UILabel'), tostring(row.nUnlockValue))
  cs.SetActive(cs.FindRecursive(chest.all, 'done'), line.state == EActivityrRewardState.EABT_Finish)
  cs.SetActive(chest.claim, line.state == EActivityrRewardState.EABT_Enable)
  cs.SetClick(chest.claim, function() system.claim(line) end)
end

local function show_chests()
  local told = system.lines(EActiveTaskList.DailyChest)
  lists.fill(chests, window.chests, window.chest, told, show_chest, add_chest)
  return told[1] and told[1].progress or 0
end

local function daily_lines()
  local lines = {}
  for _, told in ipairs(system.lines(EActiveTaskList.DailyTask)) do
    local row = cs.FindCsvItem('CSVActiveTaskDailyLevel', told.id)
    local line = task_line(told, row, {})
    line.text = line.text .. '  ' .. cs.LanFormat('Task_Points', row.nRewardCount)
    lines[#lines + 1] = line
  end
  return by_use(lines), cs.LanFormat('Task_TodaysPoints', show_chests()), ''
end

local function event_lines()
  local lines = {}
  for _, task in ipairs(lists.copy(cs.GetCurActiveTask())) do
    local ends = task.csvItem.strDefaultTimeDes == '' and '  ' .. cs.GetActivityLastTime(task.csvItem.id) or ''
    for step, data in ipairs(lists.copy(task.listComRewardData or task.listActivityData)) do
      local reached = (data.nMyValue or data.nCurNum) >= (data.nNeedValue or data.nGoalNum)
      lines[#lines + 1] = {
        key = task.csvItem.id .. ':' .. step,
        text = (data.strTitle or data.strDesc) .. ends,
        rewards = data.kListData,
        state = data.iFinish and EActivityrRewardState.EABT_Finish or reached and EActivityrRewardState.EABT_Enable or 0,
        claim = function() cs.GetActivityTaskReward(task.csvItem.id, step - 1) end,
        go = not task.csvItem.strUIIndex:match '^0?$' and function()
          window:close()
          cs.ShowUIByActivity(task.csvItem.id)
        end or nil,
      }
    end
  end
  return by_use(lines), cs.Lan('Task_Events'), cs.Lan('Task_EventsNote')
end

local pages = { [MAIN] = main_lines, [TODAY] = daily_lines, [EVENTS] = event_lines }

local function dots()
  return {
    system.can_claim(EActiveTaskList.MainTask, EActiveTaskList.Station),
    system.can_claim(EActiveTaskList.DailyTask, EActiveTaskList.DailyChest),
    cs.IsAccumulationActivityTaskHasRewward(),
  }
end

-- The first page where something can be taken; otherwise the line of stations or, once that has ended, today's tasks.
local function first_page()
  for place, waits in ipairs(dots()) do
    if waits then
      return place
    end
  end
  return system.lines(EActiveTaskList.Station)[1] and MAIN or TODAY
end

local function refresh()
  local lines, head, note = pages[page]()
  cs.SetText(window.head, head)
  cs.SetText(window.note, note)
  cs.SetActive(window.chests, page == TODAY)
  cs.SetActive(window.empty, #lines == 0)
  lists.fill(rows, window.rows, window.row, lines, draw, add_row)

  for place, waits in ipairs(dots()) do
    cs.SetActive(cs.FindRecursive(window.tabs[place], 'chosen'), place == page)
    cs.SetActive(cs.FindRecursive(window.tabs[place], 'dot'), waits)
  end
end

local function turn_to(place)
  page, offered, places = place, {}, {}
end

function window.Awake()
  window:closes_by(window.shut, window.beside)
  rows, chests, seen = {}, {}, cs.GetDataDirtyFlag(DataTypeIndex.DTI_AccumulationActivityAsset)
  turn_to(first_page())
  for place = 1, #window.tabs do
    cs.AddClick(window.tabs[place], function()
      turn_to(place)
      refresh()
      cs.ResetScrollViewPosition(window.scroll)
    end)
  end
  window:hear('tasks_changed', refresh)
  window:hear('update', function()
    if seen ~= cs.GetDataDirtyFlag(DataTypeIndex.DTI_AccumulationActivityAsset) then
      seen = cs.GetDataDirtyFlag(DataTypeIndex.DTI_AccumulationActivityAsset)
      refresh()
    end
  end)
  refresh()
end

return window
