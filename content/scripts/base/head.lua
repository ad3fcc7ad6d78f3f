-- A player's head in a holder, to be looked at: taps go to what lies around it.
return function(holder)
  local icon = cs.GetPlayerAvatarIcon(holder)
  icon:EnableCollider(false)
  return icon
end
