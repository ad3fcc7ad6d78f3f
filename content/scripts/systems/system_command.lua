-- What buttons with a command do. The command is a number, and a text says more.
local OPEN_WINDOW = 1

local commands = {}

-- "64" or "39|2|0": the window, and its two numbers.
commands[OPEN_WINDOW] = function(text)
  local numbers = {}
  for number in text:gmatch '%d+' do
    numbers[#numbers + 1] = tonumber(number)
  end
  cs.ShowScriptUi(numbers[1], true, numbers[2] or 0, numbers[3] or 0)
end

local system = {}

function system.call_func(command, text)
  if commands[command] then
    commands[command](text)
  end
end

return system
