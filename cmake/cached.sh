#!/bin/bash
# Runs a compiler through ccache, so that clones in other folders share its results.
CCACHE_BASEDIR=$(dirname "$(dirname "$0")")
export CCACHE_BASEDIR CCACHE_NOHASHDIR=1 CCACHE_DEPEND=1 CCACHE_PCH_EXTSUM=1
export CCACHE_SLOPPINESS=pch_defines,time_macros

# If the home folder isn't writable, uses a folder in the build.
cache=${CCACHE_DIR:-${XDG_CACHE_HOME:-$HOME/.cache}/ccache}
[ -w "$cache" ] || { mkdir -p "$cache" && [ -w "$cache" ]; } 2>/dev/null || export CCACHE_DIR=$CCACHE_BASEDIR/build/ccache

for argument; do
  [ "$previous" = -o ] && output=$argument
  previous=$argument
done
# The cache doesn't see the path in "-Xclang -include -Xclang PATH", so that one is made relative here.
[[ $output == *.[gp]ch ]] || exec ccache "${@/#$PWD\/CMakeFiles\/profile_/CMakeFiles/profile_}"

# A precompiled header belongs to its clone. The cache knows it by a sum of what went into it.
"$@" || exit
sed 's/^[^ ]*://; s/\\$//' "$output.d" | xargs cat | sha256sum >"$output.sum"
