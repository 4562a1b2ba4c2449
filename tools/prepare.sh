# Sourced by ./play and ./test: installs the packages that are missing and builds what has changed.
cd "$(dirname "$0")" || exit 1

install_missing() {
    local missing
    missing=$(comm -23 <(sort packages.txt) \
        <(dpkg-query -W -f '${db:Status-Status} ${Package}\n' 2>/dev/null | sed -n 's/^installed //p' | sort))
    [ -z "$missing" ] && return
    local root=()
    if [ "$(id -u)" != 0 ]; then
        if ! command -v sudo >/dev/null || ! command -v apt-get >/dev/null; then
            echo "Vantrel needs these packages; please install them and start again:" $missing >&2
            exit 1
        fi
        root=(sudo)
    fi
    if ! command -v apt-get >/dev/null; then
        echo "Vantrel needs these Debian packages, and apt-get isn't here to install them:" $missing >&2
        exit 1
    fi
    echo "Installing what is missing:" $missing
    "${root[@]}" apt-get update -qq &&
        "${root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends $missing >/dev/null ||
        { echo "Installing the packages failed; apt-get says why above." >&2; exit 1; }
}

# One line that changes, gone at the end.
show_progress() {
    while read -r line; do [ -t 1 ] && printf '\r\033[K%.79s' "$line"; done
    [ -t 1 ] && printf '\r\033[K'
}

# build FOLDER TARGET [cmake options]: says nothing when there is nothing to do.
build() {
    local folder=$1 target=$2 log
    shift 2
    log=$(mktemp)
    if [ ! -f "$folder/build.ninja" ]; then
        echo "Building Vantrel in $folder; the first time takes some minutes."
        cmake -S . -B "$folder" -G Ninja "$@" >"$log" 2>&1 || { cat "$log" >&2; exit 1; }
    fi
    if ! compile; then
        # An update of the system changes its headers without ninja noticing.
        { grep -q "since the precompiled header" "$log" && rm -f "$folder"/CMakeFiles/*.dir/*.pch && compile; } ||
            { tail -n 60 "$log" >&2; exit 1; }
    fi
    rm -f "$log"
}

compile() {
    ninja -C "$folder" "$target" 2>&1 | tee "$log" | show_progress
    return "${PIPESTATUS[0]}"
}

install_missing
