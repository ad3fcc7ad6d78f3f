-- The way to the world boss: a tap on a sand table of the camps.
local guide = {}

function guide.TryOpenSandTable()
  if not cs.CreateInstance('SYSGlobalBossSystem'):HasOpen() then
    cs.CreateInstance('SYSInfoSystem'):AddUIMessageNotice(cs.Lan('Boss_NotThere'), 0)
  elseif cs.IsOpened(ELimitIndex.LI_GlobalBoss) then
    cs.ShowScriptUi(FULLSCREENUI.UI_GlobalBoss_Panel)
  end
end

-- The client asks by name what somebody in a town says while the boss is there: a row of CSVGlobalBossScene.
function GetGlobalBossNpcInfo(npc)
  for _, row in ipairs(cs.GetCsvList('CSVGlobalBossScene')) do
    if row.selfId == npc then
      return row.id
    end
  end
end

return guide
