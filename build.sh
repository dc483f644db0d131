#!/usr/bin/env bash
# Installs what the targets need and builds them; without a target, the game and its tests: build.sh PRESET [TARGET...]
set -euo pipefail
source "$(dirname "$0")/cmake/help.sh"
cd -P "$(dirname "$0")" # CMake would take a link's path for another project, and build it anew
preset=${1:?is the missing PRESET}
shift

mkdir -p build
if [ -n "$(find build ! -type l ! -uid "$UID" ! -writable -print -quit)" ]; then
    echo "Some of this build belongs to another user, as after a start with sudo. Take it over with" \
         "\`sudo chown -R $(id -un) ${PWD@Q}/build\`." >&2
    exit 1
fi
exec {lock}>>build/lock
if ! flock --nonblock "$lock"; then
    echo "Waiting for another build in this folder." >&2
    flock "$lock" || true # some network drives know no locks
fi

groups=(play)
[ "$*" = korvane ] || groups+=(test)
[[ "$*" != *_bench* ]] || groups+=(bench)
[[ $preset != ?san ]] || groups+=(sanitize)
cmake/install.sh "${groups[@]}"

# A compiler started by ccache ends if that can't write.
cache=$(ccache -k cache_dir)
mkdir -p "$cache" && [ -z "$(find "$cache" -maxdepth 2 -type d ! -writable -print -quit)" ] || export CCACHE_DISABLE=1

# A build folder that does not fit any more, as after the project was moved, is made anew.
cmake --preset "$preset" >/dev/null 2>&1 || cmake --fresh --preset "$preset" >/dev/null
# A system update dates new libraries back, so Ninja would keep a program that can't find its old ones.
if ldd "build/$preset/korvane" 2>/dev/null | grep "not found" >/dev/null; then
    cmake --build "build/$preset" --target clean
fi
# Ninja would run two more compilers than there are cores. Each takes up to 0.7 GB.
most=$(($(nproc) + 2))
fitting=$(awk '/^MemAvailable:/ { print int($2 / 700000) }' /proc/meminfo)
jobs=$((fitting > most ? most : fitting > 0 ? fitting : 1))
CMAKE_BUILD_PARALLEL_LEVEL=${CMAKE_BUILD_PARALLEL_LEVEL-$jobs} \
    cmake --build "build/$preset" ${*:+--target "$@"}
