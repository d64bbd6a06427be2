# Functions for ./play, ./test and .ci/run. The current folder must be that of the repository.

say() { printf '%s\n' "$*" >&2; }

# Builds and tests are too short for .NET's profile-guided optimization (PGO) to pay off.
export DOTNET_TieredPGO=0

# The scripts build the game's content themselves, so MSBuild doesn't have to.
export IsContentMissing=false

# need PACKAGE TEST...: adds a Debian package to the list for install_missing if the test command fails.
missing=()
need() {
    local package=$1
    shift
    "$@" >/dev/null 2>&1 || missing+=("$package")
}

# On some systems, ldconfig is only in root's PATH.
has_library() { PATH=$PATH:/usr/sbin:/sbin ldconfig -p | grep -q "$1"; }

install_missing() {
    [ ${#missing[@]} -eq 0 ] && return
    if ! command -v apt-get >/dev/null; then
        say "Please install these packages (Debian names): ${missing[*]}"
        exit 1
    elif [ "$(id -u)" != 0 ]; then
        say "Please run: sudo apt-get install ${missing[*]}"
        exit 1
    fi
    say "Installing ${missing[*]} ..."
    apt-get update -qq >/dev/null 2>&1
    DEBIAN_FRONTEND=noninteractive apt-get install -y -qq "${missing[@]}" >/dev/null || exit 1
    missing=()
}

need_dotnet() {
    command -v dotnet >/dev/null && return
    say "Please install the .NET 10 SDK."
    exit 1
}

# Prints the folder of the newest installed .NET 10 runtime.
find_runtime() { dotnet --list-runtimes | sed -n 's|^Microsoft.NETCore.App \(10\.[^ ]*\) \[\(.*\)\]$|\2/\1|p' | tail -n 1; }

need_window_packages() {
    [ "$(uname)" = Linux ] || return 0
    need libgl1 has_library libGL.so.1
    need libegl1 has_library libEGL.so.1
    need libx11-6 has_library libX11.so.6
    need libxext6 has_library libXext.so.6
    need libxcursor1 has_library libXcursor.so.1
    need libxi6 has_library libXi.so.6
    need libxrandr2 has_library libXrandr.so.2
    need libxss1 has_library libXss.so.1
    need libxkbcommon0 has_library libxkbcommon.so.0
    # GNOME doesn't draw title bars on Wayland. The game also runs without one.
    [ -z "${WAYLAND_DISPLAY:-}" ] || [[ ${XDG_CURRENT_DESKTOP:-} != *GNOME* ]] || has_library libdecor-0.so.0 ||
        say "To give the window a title bar, install this package (Debian name): libdecor-0-0"
}

# Whether the fonts are installed in the versions of the lock file. They are npm packages.
has_fonts() { cmp -s <(grep integrity content/fonts/package-lock.json) <(grep -s integrity content/fonts/node_modules/.package-lock.json); }

need_npm() { has_fonts || need npm command -v npm; }

fetch_fonts() { has_fonts || npm ci --prefix content/fonts --ignore-scripts --no-audit --no-fund --loglevel=error; }

# Sources that both the game and the tools are compiled from.
libraries=(engine game launcher library Directory.Build.props Directory.Build.targets Directory.Packages.props)

# Files that the content build reads at runtime. After changes there, nothing has to be compiled.
written='content/(tables|pages|blueprints|common|resources|launch|fonts|rendered)'

# The program that builds the content.
builder=artifacts/bin/Casolet.Build/release/Casolet.Build.dll

# Compiles the game and the content build if their sources have changed, or after "dotnet clean".
compile() {
    # Repeat this if code changes meanwhile. Otherwise, what the old code draws would be stored as a result of the new code, and never be drawn again.
    for _ in 1 2 3; do
        touch artifacts/stamps/begun
        [ -e $builder ] && is_current compiled "${libraries[@]}" services && is_current compiled -v "$written" content tools && return
        dotnet build tools/build -c Release -v q --nologo -clp:NoSummary && stamp compiled || return
    done
}

# Creates the game's content from its sources.
build_content() {
    wait $fetching || { say "The fonts couldn't be downloaded: npm ci failed."; exit 1; }
    dotnet $builder
}

# Call this when a build begins. Its stamps get the time of "begun", which compile updates, so that files that change later are built the next time.
begin() {
    mkdir -p artifacts/stamps
    # A power failure during a build can leave empty files, which the next build would use.
    find artifacts/bin artifacts/obj -type f -empty -delete 2>/dev/null
    touch artifacts/stamps/begun
    # Download the fonts while the code is compiled.
    fetch_fonts &
    fetching=$!
}

# stamp NAME: marks a build as complete. Writes its files to disk first, so that a power failure can't leave the stamp without the files.
stamp() {
    sync -f artifacts 2>/dev/null
    touch -r artifacts/stamps/begun "artifacts/stamps/$1"
}

# is_current STAMP [-v PATTERN] FOLDER...: whether no file in the folders is newer than the stamp. Ignores paths that match PATTERN.
is_current() {
    local stamp=artifacts/stamps/$1 without='^$'
    shift
    [ "$1" = -v ] && without=$2 && shift 2
    # Installing the fonts changes their folder, so its own time is ignored.
    [ -e "$stamp" ] && [ -z "$(find "$@" -newer "$stamp" ! -path content/fonts ! -path '*/node_modules*' | grep -vE "$without" | head -n 1)" ]
}

# Starts a virtual screen if there is no real one. It ends with the script.
with_screen() {
    [ -n "${DISPLAY:-}${WAYLAND_DISPLAY:-}" ] && return
    local answer
    answer=$(mktemp)
    # Without -noreset, the server restarts when the last program disconnects, and refuses connections during that time.
    Xvfb -displayfd 3 -screen 0 1080x1920x24 -nolisten tcp -noreset 3>"$answer" >/dev/null 2>&1 &
    screen=$!
    trap 'kill $screen 2>/dev/null' EXIT
    for _ in $(seq 100); do
        [ -s "$answer" ] && break
        sleep 0.05
    done
    DISPLAY=:$(tr -d '\n' <"$answer")
    export DISPLAY
    rm -f "$answer"
}
