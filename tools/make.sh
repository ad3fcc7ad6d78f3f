# Builds the programs and the content unless nothing has changed since the last time; sourced by ./play and ./test.

# Name, size and time of every file below these, so that a deleted one counts too. Fails where find can't tell them.
fingerprint() {
  find . -maxdepth 0 -printf '' 2>/dev/null || return
  { find "$@" -type f -printf '%p %s %T@\n' 2>/dev/null || true; } | LC_ALL=C sort | cksum
}

# unless_fresh NAME SETTINGS COMMAND: runs it unless the settings and the files in $sources and $results are as its last success left them.
# Of several that begin together, one makes it and the others wait.
unless_fresh() {
  mkdir -p artifacts/stamps && touch artifacts/stamps/lock || {
    echo "You can't write to this checkout. Each player needs their own." >&2
    return 1
  }
  {
    [ -n "$in_turn" ] || ! command -v flock > /dev/null || flock -n 9 || {
      echo "Waiting for another ./play or ./test to finish building here." >&2
      flock 9
    }
    in_turn=yes make_unless_fresh "$@" 9>&-
  } 9> artifacts/stamps/lock
}

make_unless_fresh() {
  local stamp=artifacts/stamps/$1 before
  before="$2 $(fingerprint "${sources[@]}")" || before=unknown-$$
  [ -f "$stamp" ] && [ "$(< "$stamp")" = "$before $(fingerprint "${results[@]}")" ] && return
  rm -f "$stamp"
  "${@:3}" || return
  echo "$before $(fingerprint "${results[@]}")" > "$stamp"
}

# Asks for packages only after a project or the machine's store of packages has changed: asking takes a second.
restore_packages() {
  local store=${NUGET_PACKAGES:-$HOME/.nuget/packages}
  local sources=(Directory.* global.json {src,tests}/*/*.{csproj,targets}) results=(artifacts/obj -maxdepth 2 -name project.assets.json)
  unless_fresh packages "$(pwd -P) $store $(LC_ALL=C ls "$store" 2>&1 | cksum)" dotnet restore Banners.slnx -v q
}

build_programs() {
  source tools/setup.sh
  restore_packages && dotnet build tools/play.slnf --no-restore -m:2 -v q -clp:NoSummary "$@"
}

# The checkout's place counts, since the programs know where it stands.
# make_programs [-p:Ahead=true]: that also compiles the game to machine code, into artifacts/ready.
make_programs() {
  local sources=(src tools Directory.* global.json) results=(artifacts/bin/Desktop artifacts/bin/Workshop ${1:+artifacts/ready})
  unless_fresh "programs$1" "$(pwd -P) $CI $CONTENT_CACHE" build_programs "$@"
}

make_content() {
  local folder=${PLAY_FOLDER:-artifacts/play}
  local sources=(content artifacts/bin/Workshop) results=("$folder"/{dlcs,builtin,V.txt,uabVersion.txt} "$folder"/*.list)
  unless_fresh content "$folder $(cksum <<< "$TEXT_KEY")" dotnet artifacts/bin/Workshop/debug/Workshop.dll build
}
