-- The reports of the world boss, or the bonuses that held cities give.
-- From the layout: beside, shut, title, none, scroll, lines, line.
local BONUSES = 1
local SIGNS = { [true] = 'UI/Icon/icon_JiaCheng_Tex', [false] = 'UI/Main/icon_Bulletin_Tex' }

local boss_panel = require 'boss_panel'

local panel = {}
local lines = {}

function panel.Awake(owner)
  boss_panel.closes_by(owner, panel.beside, panel.shut)
end

function panel.setData(kind)
  local texts = cs.GetGlobalBossInfoList(kind)
  cs.SetText(panel.title, cs.Lan(kind == BONUSES and 'Boss_Bonuses' or 'Boss_Reports'))
  cs.SetActive(panel.none, #texts == 0)
  for i = 1, #texts do
    lines[i] = lines[i] or cs.CloneUi(panel.lines, panel.line)
    local spaced = texts[i]:gsub('(%a)%(', '%1 (') -- what a city gives and its name come in one piece
    cs.SetText(cs.FindObjects(lines[i], 'text', 'UILabel'), spaced)
    cs.LoadUITextureColored(cs.FindObjects(lines[i], 'sign', 'UIPicture'), SIGNS[kind == BONUSES])
  end
  for i, line in ipairs(lines) do
    cs.SetActive(line, i <= #texts)
  end
  cs.RepositionNow(panel.lines)
  cs.ResetScrollViewPosition(panel.scroll)
end

return panel
