# For ./test arm, after prepare.sh: lays Debian's libraries for 64-bit Arm into build/arm-system. The game is built
# against them, and runs there in an emulator.
lay_arm_system() {
    local system=$project/build/arm-system log=$project/build/arm-system.log wanted link target
    [[ $project != *" "* ]] || fail "no libraries for Arm are found in a folder with a space in its path."
    # The compiler and what else builds come from this machine.
    wanted="$(cat "$project"/tools/packages-{play,test}.txt |
        grep -vxE 'g\+\+|cmake|ninja-build|pkg-config|ca-certificates|xdg-utils|ccache|mold|xvfb')
libstdc++-$(aarch64-linux-gnu-g++ -dumpversion)-dev"
    [ "$wanted" != "$(cat "$system/packages.txt" 2>/dev/null)" ] || return 0
    echo "Debian's libraries for Arm are fetched into build/arm-system. That takes a minute or two, once."
    rm -rf "$system" && mkdir -p "$project/build" || fail "this user may not write to $project/build."
    # They are only unpacked, so no rights are needed.
    (. /etc/os-release && mmdebstrap --mode=chrootless --skip=check/chrootless --variant=extract --architectures=arm64 \
        --include="$(paste -sd, <<<"$wanted")" "$VERSION_CODENAME" "$system") >"$log" 2>&1 ||
        { cat "$log" >&2; fail "the libraries for Arm could not be fetched (see above)."; }
    # Programs begin in /lib, which no library brings any more from Debian 13 on.
    [ -e "$system/lib" ] || ln -s usr/lib "$system/lib"
    # Links to it would lead to this machine's.
    (cd "$system" && find usr/lib -type l -lname '/*' -printf '%p %l\n' | while read -r link target; do
        ln -sfn "$(realpath -m --relative-to="${link%/*}" ".$target")" "$link"
    done)
    # What an Arm processor tells of itself; the emulator would show this machine's.
    mkdir -p "$system/proc"
    printf 'processor\t: 0\nBogoMIPS\t: 50.00\nCPU implementer\t: 0x41\nCPU part\t: 0xd0c\n' >"$system/proc/cpuinfo"
    echo "$wanted" >"$system/packages.txt"
}
