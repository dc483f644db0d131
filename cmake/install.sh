#!/usr/bin/env bash
# Installs the missing packages of some groups of packages.txt, and removes none: install.sh GROUP...
set -euo pipefail
source "$(dirname "$0")/help.sh"
cd "$(dirname "$0")/.."

declare -A versions
while read -r state name version; do
    [ "$state" = installed ] || continue
    versions[$name]=$version
    [[ $name != libboost1.??-dev ]] || versions[libboost-dev]=$version # no other Boost fits beside it
done < <(dpkg-query -W -f='${db:Status-Status} ${Package} ${Version}\n' 2>/dev/null)

# Whether one of the alternatives of a dependency is installed: `NAME (>= VERSION) | NAME`.
installed() {
    local alternatives alternative name minimum
    IFS='|' read -ra alternatives <<<"$1"
    for alternative in "${alternatives[@]}"; do
        read -r name _ minimum <<<"$alternative"
        [ -n "${versions[$name]:-}" ] || continue
        [ -z "$minimum" ] || dpkg --compare-versions "${versions[$name]}" ge "${minimum%)}" || continue
        return 0
    done
    return 1
}

missing=
for group in "$@"; do
    while read -r dependency; do
        installed "$dependency" || missing+="${missing:+, }$dependency"
    done < <(sed -n "s/^$group: //p" cmake/packages.txt | sed 's/, /\n/g')
done

# Waits while other programs use apt, as the system's own updates do soon after each start.
# Its input isn't the terminal: sudo would take that over, and only apt-get would learn of Ctrl+C. So it can't ask, and
# keeps each settings file that somebody has changed.
apt_get() {
    until errors=$("${root[@]}" env LC_ALL=C DEBIAN_FRONTEND=noninteractive \
        apt-get -qq -o Dpkg::Options::=--force-confold "$@" </dev/null 2>&1 >&3); do
        lock=$(grep "Could not get lock" <<<"$errors") || return 1
        echo "Waiting for another program: $lock" >&2
        sleep 10
    done 3>&1
}

install_missing() {
    if ! command -v apt-get >/dev/null; then
        names=$(sed -E 's/ \|[^,]*//g; s/= [0-9]+:/= /g' <<<"$missing")
        echo "Without apt-get, first install what Debian calls $names; then build and start the game with" \
             "\`cmake --preset release && cmake --build build/release --target korvane && build/release/korvane\`." >&2
        exit 1
    fi
    by_hand="apt-get satisfy --no-install-recommends '$missing'"
    root=()
    if [ "$(id -u)" != 0 ]; then
        root=(sudo)
        if ! sudo true; then
            echo "Let root run this first: $by_hand" >&2
            exit 1
        fi
    fi
    echo "Installing $missing"
    # It fails if any source is broken, also one of other programs. Then the lists that are there may do.
    apt_get update || echo "$errors" >&2
    if ! apt_get satisfy -y --no-remove -o APT::Get::AutomaticRemove=0 --no-install-recommends "$missing"; then
        echo "$errors" >&2
        echo "Not everything could be installed. This needs a network, but only once. If another package is in the" \
             "way, root can run this, which asks before it removes any: $by_hand" >&2
        exit 1
    fi
}

[ -z "$missing" ] || install_missing

# Debian 12's own Boost is too old, and the newer one can't be installed beside it. Its headers are all that we need.
if [ -z "${versions[libboost1.74-dev]:-}" ]; then
    rm -rf build/boost
elif [ ! -d build/boost ]; then
    rm -rf build/boost.new
    mkdir -p build/boost.new
    newest=$(apt-cache pkgnames libboost1. | grep -x 'libboost1\...-dev' | sort | tail -n 1)
    if ! (cd build/boost.new && apt-get -qq download "$newest" && dpkg-deb -x ./*.deb . && rm ./*.deb); then
        echo "The newer Boost could not be downloaded. Perhaps \`sudo apt-get update\` helps." >&2
        exit 1
    fi
    mv build/boost.new build/boost
fi
