-- The top arena's answers, each of them the whole state. Its window reads the state by itself.
local system = {}

function system.on_recv_toparena_info(state)
  if state.iErrorCode ~= 0 then
    cs.CreateInstance('SYSInfoSystem'):AddUIMessageNotice(cs.LanFormat('TopArena_Error', state.iErrorCode), 0)
  elseif state.iOpType == ETopArenaOp.ETA_FIND_TARGET and state.kBattleAbstract
    and cs.IsScriptUIOpen(FULLSCREENUI.UI_TopArena_Info) then
    local opponent = state.kBattleAbstract.defence
    cs.SetBuzhenDataHead(ESide.SIDE_Blue, opponent.pname, opponent.csvid, opponent.zhanli, opponent.cardskinid)
    cs.EnterBuzhenScene(EBattleType.EBT_TopArena, opponent.pid)
  end
end

return system
