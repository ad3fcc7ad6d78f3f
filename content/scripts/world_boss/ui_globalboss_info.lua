-- The reports of the world boss, or the bonuses that held cities give.
-- From the layout: beside, shut, title, none, scroll, lines, line.
local SIGNS = { [true] = 'UI/Icon/icon_JiaCheng_Tex', [false] = 'UI/Main/icon_Bulletin_Tex' }

local lists = require 'lists'
local boss_panel = require 'boss_panel'

local panel = {}
local lines = {}

function panel.Awake(owner)
  boss_panel.closes_by(owner, panel.beside, panel.shut)
end

function panel.setData(kind)
  local texts = cs.GetGlobalBossInfoList(kind)
  cs.SetText(panel.title, cs.Lan(kind == EGlobalBossInfo.Buffs and 'Boss_Bonuses' or 'Boss_Reports'))
  cs.SetActive(panel.none, #texts == 0)
  lists.fill(lines, panel.lines, panel.line, texts, function(line, text)
    local spaced = text:gsub('(%a)%(', '%1 (') -- what a city gives and its name come in one piece
    cs.SetText(cs.FindObjects(line.all, 'text', 'UILabel'), spaced)
    cs.LoadUITextureColored(cs.FindObjects(line.all, 'sign', 'UIPicture'), SIGNS[kind == EGlobalBossInfo.Buffs])
  end)
  cs.ResetScrollViewPosition(panel.scroll)
end

return panel
