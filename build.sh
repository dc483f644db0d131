#!/usr/bin/env bash
# Installs what the targets need and builds them; without a target, the game and its tests: build.sh PRESET [TARGET...]
set -euo pipefail
cd "$(dirname "$0")"
preset=$1
shift

groups=(play)
[ "$*" = korvane ] || groups+=(test)
[[ "$*" != *_bench* ]] || groups+=(bench)
[[ $preset != ?san ]] || groups+=(sanitize)
cmake/install.sh "${groups[@]}"

cmake --preset "$preset" >/dev/null
cmake --build "build/$preset" ${*:+--target "$@"}
