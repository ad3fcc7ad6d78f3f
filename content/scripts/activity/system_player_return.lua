-- What the server has told a returning player last, for other scripts.
local system = {}

function system.on_recv_return_info(info)
  system.info = info
end

return system
