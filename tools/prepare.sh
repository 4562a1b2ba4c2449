# Sourced by ./play and ./test: installs the packages that are missing and builds what has changed.
cd "$(dirname "${BASH_SOURCE[0]}")/.." || exit 1
odd=$(tr -cd '][\\#,:;&|<>*?^"`'\' <<<"$PWD")  # cmake and ninja fail at these, or build everything at each start
if [ -n "$odd" ]; then
    echo "Vantrel can't be built in $PWD. Please move it to where no folder has $odd in its name." >&2
    exit 1
fi
trap 'echo; exit 130' INT  # Ctrl+C is no fault, and needs no log

# packages.txt is written as apt reads it. Where not every Debian has a package, its line names another one that will do.
install_missing() {
    local needed plan
    [ "$(package_state)" = "$(cat build/packages 2>/dev/null)" ] && return  # as it was; apt takes a second to tell
    needed=$(paste -sd, packages.txt)
    if ! plan=$(apt-get satisfy -s -qq --no-install-recommends "$needed" 2>/dev/null) || grep -q ^Inst <<<"$plan"; then
        install_packages "$needed" || {
            echo "Vantrel needs packages that aren't installed. From Debian 12 on, the machine's administrator gets them with:
  apt-get satisfy --no-install-recommends '$needed'" >&2
            exit 1
        }
    fi
    # After an upgrade of the system what was built may want libraries that are gone: it begins anew.
    ldd build*/vantrel 2>/dev/null | grep -q "not found" && rm -rf build*/build.ninja build/artists
    { mkdir -p build && package_state >build/packages; } 2>/dev/null || true  # somebody else's folder
}

package_state() { cat packages.txt /var/lib/dpkg/status 2>/dev/null | md5sum; }

install_packages() {
    local as_root=()
    [ "$(id -u)" = 0 ] || as_root=(sudo)
    type "${as_root[@]}" apt-get &>/dev/null || return
    echo "Installing what is missing."
    "${as_root[@]}" apt-get update -qq  # a list that fails may be another program's
    "${as_root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get satisfy -y -qq --no-install-recommends --no-remove \
        -o DPkg::Lock::Timeout=600 "$1" >/dev/null
}

# Keeps others from working in a folder, until the next one is held. What works there is started without descriptor 9:
# a program that it leaves behind would go on holding the folder.
hold() {
    exec 9<"$1"
    flock -w 1 9 && return
    echo "Waiting for another ./play or ./test, which is at work in $1."
    flock 9
}

# One line that changes, gone at the end.
show_progress() {
    while read -r line; do [ -t 1 ] && printf '\r\033[K%.79s' "$line"; done
    [ -t 1 ] && printf '\r\033[K'
}

# build FOLDER TARGET [cmake options]: says nothing when there is nothing to do.
build() {
    local folder=$1 target=$2 log=$1/build.log
    shift 2
    mkdir -p "$folder" || exit 1
    if [ ! -w "$folder" ]; then
        echo "$PWD/$folder can't be written to, so it stays as it was built." >&2
        return
    fi
    hold "$folder"
    # A folder that was moved or copied still leads to where it was built.
    if [ ! -f "$folder/build.ninja" ] || ! grep -qxF "CMAKE_HOME_DIRECTORY:INTERNAL=$PWD" "$folder/CMakeCache.txt"; then
        echo "Building Vantrel in $folder; the first time takes some minutes."
        cmake --fresh -S . -B "$folder" -G Ninja "$@" >"$log" 2>&1 9<&- || { cat "$log" >&2; exit 1; }
    fi
    compile && return
    # An update of the system changes its headers without ninja noticing.
    grep -q "since the precompiled header" "$log" && rm -f "$folder"/CMakeFiles/*.dir/*.pch && compile && return
    tail -n 60 "$log" >&2
    exit 1
}

compile() {
    ninja -C "$folder" "$target" 2>&1 9<&- | tee "$log" | show_progress
    return "${PIPESTATUS[0]}"
}

install_missing
