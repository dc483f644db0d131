#!/usr/bin/env bash
# Installs what is missing and builds. `play` and `test` start here: build.sh PRESET [TARGET...]
set -euo pipefail
cd "$(dirname "$0")"

missing=()
for package in $(cat cmake/packages.txt); do
    dpkg-query -W -f='${Status}' "$package" 2>/dev/null | grep -q 'ok installed' || missing+=("$package")
done
if [ ${#missing[@]} -gt 0 ]; then
    root=$([ "$(id -u)" = 0 ] || echo sudo)
    echo "Installing ${missing[*]}"
    $root apt-get update -qq
    DEBIAN_FRONTEND=noninteractive $root apt-get install -y -qq --no-install-recommends "${missing[@]}"
fi

preset=$1
shift
cmake --preset "$preset" >/dev/null
cmake --build "build/$preset" ${*:+--target "$@"}
