# Shared by ./play and ./test: says what is wrong, installs the packages that this machine lacks, builds a preset.
# Source it; it changes into the project's folder.

cd "$(dirname "${BASH_SOURCE[0]}")/.." || exit 1

fail() {
    echo "rowdy-retreat: $*" >&2
    exit 1
}

install_packages() {
    command -v dpkg-query >/dev/null || {
        echo "This isn't Debian, so the packages of tools/debian-packages.txt are taken as given." >&2
        return
    }
    local wanted missing as_root=()
    wanted=$(cat tools/debian-packages.txt)
    # shellcheck disable=SC2086
    missing=$(comm -23 <(sort <<<"$wanted") \
        <(dpkg-query -W -f '${db:Status-Status} ${Package}\n' $wanted 2>/dev/null | sed -n 's/^installed //p' | sort -u))
    [ -n "$missing" ] || return 0
    echo "Installing:" $missing
    if [ "$(id -u)" != 0 ]; then
        command -v sudo >/dev/null || fail "packages are missing and this user may not install them. As root: apt-get install" $missing
        as_root=(sudo)
    fi
    # shellcheck disable=SC2086
    "${as_root[@]}" apt-get update -qq && "${as_root[@]}" env DEBIAN_FRONTEND=noninteractive \
        apt-get install -y -qq --no-install-recommends $missing >/dev/null ||
        fail "the packages could not be installed (no network, no rights or no disk space; see above)."
}

# build PRESET [TARGET ...]: quiet unless something is built or wrong.
build() {
    local preset=$1 free log
    shift
    mkdir -p "build/$preset" 2>/dev/null && [ -w "build/$preset" ] || fail "this user may not write to $PWD/build."
    free=$(df -Pm build | awk 'NR==2 {print $4}')
    [ -f "build/$preset/build.ninja" ] || [ "$free" -gt 2000 ] ||
        fail "only $free MB are free here; building takes some 2000."
    log=build/$preset/configure.log
    if [ ! -f "build/$preset/build.ninja" ]; then
        cmake --preset "$preset" >"$log" 2>&1 || { cat "$log" >&2; fail "the build could not be set up."; }
    fi
    cmake --build --preset "$preset" ${1:+--target "$@"} || fail "the build failed."
}
