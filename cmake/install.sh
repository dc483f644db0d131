#!/usr/bin/env bash
# Installs the missing packages of some groups of packages.txt: install.sh GROUP...
set -euo pipefail
source "$(dirname "$0")/help.sh"

declare -A versions
while read -r state name version; do
    [ "$state" != installed ] || versions[$name]=$version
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
    done < <(sed -n "s/^$group: //p" "$(dirname "$0")/packages.txt" | sed 's/, /\n/g')
done
[ -n "$missing" ] || exit 0

if ! command -v apt-get >/dev/null; then
    names=$(sed -E 's/ \|[^,]*//g; s/= [0-9]+:/= /g' <<<"$missing")
    echo "Without apt-get, first install what Debian calls $names; then build and start the game with" \
         "\`cmake --preset release && cmake --build build/release --target korvane && build/release/korvane\`." >&2
    exit 1
fi
root=()
if [ "$(id -u)" != 0 ]; then
    root=(sudo)
    if ! command -v sudo >/dev/null; then
        echo "Without sudo, let root run this first: apt-get satisfy --no-install-recommends '$missing'" >&2
        exit 1
    fi
fi
echo "Installing $missing"
"${root[@]}" apt-get update -qq
"${root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get satisfy -y -qq --no-install-recommends "$missing"
