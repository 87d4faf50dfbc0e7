# shellcheck shell=bash
# Shared by ./play and ./check: what the game needs on this machine, and how it is built.

root=$(cd "$(dirname "${BASH_SOURCE[0]}")/.." && pwd)

packages=(
    g++ cmake ninja-build ccache mold pkg-config
    libsdl2-dev libx11-dev libepoxy-dev libpng-dev libglm-dev libfreetype-dev libharfbuzz-dev libicu-dev libunibreak-dev
    libfmt-dev libspdlog-dev nlohmann-json3-dev libpugixml-dev libcli11-dev
    libtinygltf-dev libcurl4-openssl-dev libsqlite3-dev libsodium-dev libcpp-httplib-dev libssl-dev
    libgl1-mesa-dri libegl1 libgles2
    fonts-inter fonts-noto-cjk librsvg2-bin
    googletest libgtest-dev libgmock-dev libbenchmark-dev
)

say() { printf '\n==> %s\n' "$*"; }

install_missing()
{
    if ! command -v apt-get >/dev/null; then
        say "This isn't Debian or a relative of it. Please install these yourself, under the names that your system has:"
        printf '  %s\n' "${packages[@]}"
        echo "Then: cmake -S . -B build -G Ninja && cmake --build build && build/corvallen"
        exit 1
    fi

    local installed missing=() package
    installed=$(dpkg-query -W -f '${db:Status-Status} ${Package}\n' "${packages[@]}" 2>/dev/null || true)
    for package in "${packages[@]}"; do
        grep -qxF "installed $package" <<<"$installed" || missing+=("$package")
    done
    [ ${#missing[@]} -gt 0 ] || return 0

    say "Installing what is missing: ${missing[*]}"
    local as_root=(env DEBIAN_FRONTEND=noninteractive)
    if [ "$(id -u)" != 0 ]; then
        as_root=(sudo "${as_root[@]}")
        "${as_root[@]}" true || { echo "You may not install them. Ask somebody who may, then start this again."; exit 1; }
    fi
    "${as_root[@]}" apt-get update || echo "Some package lists are out of reach; trying with those at hand."
    "${as_root[@]}" apt-get install -y --no-install-recommends -o DPkg::Lock::Timeout=300 "${missing[@]}"
}

# One for each core, as long as each has 1.5 GB of memory.
jobs()
{
    awk -v cores="$(nproc)" '/^MemAvailable/ { n = int($2 / 1.5e6); print n < 1 ? 1 : n < cores ? n : cores }' /proc/meminfo
}

libraries() { dpkg-query -W -f '${Package} ${source:Upstream-Version}\n' "${packages[@]}" | sed -n '/-dev /p'; }

# Whether a build can go on: the project still lies where it lay then, and no library has left or been replaced since.
# What was set up by hand has no list of them.
is_usable()
{
    [ -f "$1/build.ninja" ] &&
        [ "$(sed -n 's/^CMAKE_HOME_DIRECTORY:INTERNAL=//p' "$1/CMakeCache.txt")" -ef "$root" ] &&
        [[ $(ldd "$1/corvallen" 2>/dev/null) != *"not found"* ]] &&
        { [ ! -f "$1/libraries.txt" ] || libraries | cmp -s - "$1/libraries.txt"; }
}

# build FOLDER TARGET [CMAKE OPTION...]: starts anew where it has to; otherwise only what has changed is built.
build()
{
    local folder=$1 target=$2
    shift 2
    if ! is_usable "$folder"; then
        say "Preparing $folder"
        rm -rf "$folder"
        cmake -S "$root" -B "$folder" -G Ninja "$@"
        libraries >"$folder/libraries.txt"
    fi
    say "Building what has changed"
    cmake --build "$folder" --target "$target" -j "$(jobs)"
}
