# Sourced by ./play and ./test: what they need on a bare machine. A desktop is left as it is.

# A screen in memory and a graphics driver that needs no card.
virtual_screen="xvfb libgl1 libgl1-mesa-dri libxcursor1 libxi6 libxrandr2 libxss1"

has_display() { [ "$(uname)" != Linux ] || [ -n "${DISPLAY:-}${WAYLAND_DISPLAY:-}" ]; }

# need PACKAGE...: installs what is missing on Debian as root, and elsewhere names it in one line and fails.
need() {
    local missing=() package
    for package; do
        if command -v dpkg >/dev/null; then dpkg -s "$package" >/dev/null 2>&1 || missing+=("$package")
        elif [ "$package" = xvfb ]; then command -v Xvfb >/dev/null || missing+=(Xvfb)
        fi
    done
    [ ${#missing[@]} = 0 ] && return
    if [ "$(id -u)" = 0 ] && command -v apt-get >/dev/null; then
        echo "Installing ${missing[*]}" >&2
        local log=${TMPDIR:-/tmp}/emberhold-setup.log
        { apt-get update && DEBIAN_FRONTEND=noninteractive apt-get install -y --no-install-recommends "${missing[@]}"; } >"$log" 2>&1 && return
        echo "That failed, see $log" >&2
    fi
    echo "Missing here: ${missing[*]}" >&2
    return 1
}

if ! command -v dotnet >/dev/null; then
    echo "Missing here: the .NET 10 SDK" >&2
    exit 1
fi
