-- What the oracle gives. Its page watches the shop for the stage.
local oracle = {}

function oracle.OnRewardHandle(awards)
  local lines = {}
  for _, award in ipairs(awards) do
    lines[#lines + 1] = string.format('%d|%d|%d', award.EType, award.kParam[1], award.nCount)
  end
  cs.ShowRewardBoxInfoByTable(lines)
end

function oracle.OnResolveData()
end

return oracle
