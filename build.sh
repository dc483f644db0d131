#!/usr/bin/env bash
# Installs what the targets need and builds them; without a target, the game and its tests: build.sh PRESET [TARGET...]
set -euo pipefail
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
cmake --build "build/$preset" ${*:+--target "$@"}
