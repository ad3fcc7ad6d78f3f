# Installs what the game needs from the system; sourced by ./play and ./test.

# A system package and the question whether it is already there.
needed=()
# Not -q: it would end ldconfig early, and with pipefail the answer would be "no".
have_library() { PATH=$PATH:/usr/sbin:/sbin ldconfig -p 2>/dev/null | grep "$1" >/dev/null; }
have_library 'libEGL\.so\.1' || needed+=(libegl1)
have_library 'libGL\.so\.1' || needed+=(libgl1)
compgen -G '/usr/lib*/dri/swrast_dri.so' >/dev/null || compgen -G '/usr/lib/*/dri/swrast_dri.so' >/dev/null || needed+=(libgl1-mesa-dri)
have_library 'libicuuc\.so' || needed+=(libicu-dev)
if [ -z "${LUA51_LIBRARY:-}" ]; then
  have_library 'liblua5\.1\.so\.0' || needed+=(liblua5.1-0)
  compgen -G '/usr/lib/*/liblua5.1-bitop.so.0' >/dev/null || needed+=(lua-bitop)
fi
command -v npm >/dev/null || needed+=(nodejs npm)

# It also fails where every SDK is older than global.json asks for, such as those that Ubuntu and Alpine package.
dotnet --version >/dev/null 2>&1 || {
  echo "Please install the .NET 10 SDK, version 10.0.400 or newer: https://dotnet.microsoft.com/download/dotnet/10.0" >&2
  exit 1
}

# The SDK from the address above includes it; some distributions package it separately.
dotnet --list-runtimes | grep '^Microsoft\.AspNetCore\.App 10\.' >/dev/null || {
  echo "Please install the web runtime of .NET 10, ASP.NET Core. Its package is often called aspnetcore-runtime or aspnet-runtime." >&2
  exit 1
}

if [ ${#needed[@]} -gt 0 ]; then
  as_root=()
  if ! command -v apt-get >/dev/null; then
    # Elsewhere libraries lie where this doesn't look; the game names what it really lacks.
    echo "Going on without these, which weren't found (Debian's package names): ${needed[*]}" >&2
  elif echo "Installing ${needed[*]}" && { [ "$(id -u)" = 0 ] || sudo -n true 2>/dev/null || { [ -t 0 ] && sudo -v; }; }; then
    # A user at a terminal is asked for the password, once.
    [ "$(id -u)" = 0 ] || as_root=(sudo)
    "${as_root[@]}" apt-get update -qq &&
      "${as_root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends "${needed[@]}" >/dev/null || {
      echo "Could not install: ${needed[*]}" >&2
      exit 1
    }
  else
    echo "Please install these first: sudo apt-get install ${needed[*]}" >&2
    exit 1
  fi
fi
