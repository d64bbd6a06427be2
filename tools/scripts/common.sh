# What ./play, ./test and .ci/run share. Works from the repository's folder.

say() { printf '%s\n' "$*" >&2; }

# need PACKAGE TEST...: installs Debian's package where the test fails and we may.
missing=()
need() {
    local package=$1
    shift
    "$@" >/dev/null 2>&1 || missing+=("$package")
}

# Only root's PATH leads to ldconfig everywhere.
has_library() { PATH=$PATH:/usr/sbin:/sbin ldconfig -p | grep -q "$1"; }

install_missing() {
    [ ${#missing[@]} -eq 0 ] && return
    if ! command -v apt-get >/dev/null; then
        say "Please install what Debian calls ${missing[*]}"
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
    say "Please install the .NET SDK, version 10."
    exit 1
}

# The folder of the newest .NET runtime with which the program can run.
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
}

# Fonts come from packages, at pinned versions.
has_fonts() { cmp -s content/fonts/package-lock.json content/fonts/node_modules/.fetched; }

need_npm() { has_fonts || need npm command -v npm; }

fetch_fonts() {
    has_fonts && return
    if ! npm ci --prefix content/fonts --ignore-scripts --no-audit --no-fund --loglevel=error; then
        say "The fonts couldn't be fetched."
        exit 1
    fi
    cp content/fonts/package-lock.json content/fonts/node_modules/.fetched
}

# The game, and all that program and tools share with it. What the program says in trouble is built into it.
libraries=(engine game launcher library content/tables/Locale.trouble.txt Directory.Build.props Directory.Build.targets Directory.Packages.props)

# What the content build reads while it runs: a word changed there needs no compiler.
written='content/(tables|pages|blueprints|common|resources|launch|fonts|rendered)'

# The program, and the one that makes its content, as far as their own sources have changed.
compile() {
    is_current compiled "${libraries[@]}" services && is_current compiled -v "$written" content tools && return
    dotnet build tools/build -v q --nologo -clp:NoSummary && stamp compiled
}

# The rest of the content is made from its sources.
build_content() {
    fetch_fonts
    dotnet artifacts/bin/Casolet.Build/debug/Casolet.Build.dll
}

# Stamps have the time at which a build began: what changes meanwhile is built the next time.
begin() {
    mkdir -p artifacts/stamps
    # A build that a power cut has ended leaves empty files, and the next one would take them for whole.
    find artifacts/bin artifacts/obj -type f -empty -delete 2>/dev/null
    touch artifacts/stamps/begun
}

# After a power cut, no stamp may stand beside files that were never written.
stamp() {
    sync -f artifacts 2>/dev/null
    touch -r artifacts/stamps/begun "artifacts/stamps/$1"
}

# is_current STAMP [-v PATTERN] FOLDER...: whether nothing in the folders, except for what has the pattern, is newer than the stamp.
is_current() {
    local stamp=artifacts/stamps/$1 without='^$'
    shift
    [ "$1" = -v ] && without=$2 && shift 2
    # Fetching fonts changes their folder.
    [ -e "$stamp" ] && [ -z "$(find "$@" -newer "$stamp" ! -path content/fonts ! -path '*/node_modules*' | grep -vE "$without" | head -n 1)" ]
}

# Gives programs a screen: the one that is there, or a virtual one that ends with the script.
with_screen() {
    [ -n "${DISPLAY:-}${WAYLAND_DISPLAY:-}" ] && return
    local answer
    answer=$(mktemp)
    # Else it begins anew when the last program leaves, and refuses whoever comes just then.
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
