#!/usr/bin/env bash
# Installs what the targets need and builds them; without a target, the game and its tests: build.sh PRESET [TARGET...]
set -euo pipefail
source "$(dirname "$0")/cmake/help.sh"
cd "$(dirname "$0")"
preset=${1:?is the missing PRESET}
shift

groups=(play)
[ "$*" = korvane ] || groups+=(test)
[[ "$*" != *_bench* ]] || groups+=(bench)
[[ $preset != ?san ]] || groups+=(sanitize)
cmake/install.sh "${groups[@]}"

# A build folder that does not fit any more, as after the project was moved, is made anew.
cmake --preset "$preset" >/dev/null 2>&1 || cmake --fresh --preset "$preset" >/dev/null
# Ninja would run two more compilers than there are cores. Each takes up to 0.7 GB.
most=$(($(nproc) + 2))
fitting=$(awk '/^MemAvailable:/ { print int($2 / 700000) }' /proc/meminfo)
jobs=$((fitting > most ? most : fitting > 0 ? fitting : 1))
CMAKE_BUILD_PARALLEL_LEVEL=${CMAKE_BUILD_PARALLEL_LEVEL-$jobs} \
    cmake --build "build/$preset" ${*:+--target "$@"}
