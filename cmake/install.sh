#!/usr/bin/env bash
# Installs the missing packages of some groups of packages.txt: install.sh GROUP...
set -euo pipefail

missing=()
for group in "$@"; do
    for package in $(sed -n "s/^$group: //p" "$(dirname "$0")/packages.txt"); do
        [ "$(dpkg-query -W -f='${db:Status-Status}' "$package" 2>/dev/null)" = installed ] || missing+=("$package")
    done
done
[ ${#missing[@]} -gt 0 ] || exit 0

root=$([ "$(id -u)" = 0 ] || echo sudo)
echo "Installing ${missing[*]}"
$root apt-get update -qq
$root env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends "${missing[@]}"
