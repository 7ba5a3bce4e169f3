#!/bin/sh
# Runs a compiler through ccache, so that clones in other folders share its results.
CCACHE_BASEDIR=$(dirname "$(dirname "$0")")
export CCACHE_BASEDIR CCACHE_NOHASHDIR=1 CCACHE_DEPEND=1 CCACHE_PCH_EXTSUM=1
export CCACHE_SLOPPINESS=pch_defines,time_macros,include_file_mtime,include_file_ctime

for argument; do
  case $argument in *.gch) precompiled=$argument ;; esac
done
[ -n "$precompiled" ] || exec ccache "$@"

# No two precompiled headers are the same to the byte, so the cache is given a sum of what went into one. It would
# also take the old one for an input of the new.
rm -f "$precompiled"
ccache "$@" || exit
sed 's/^[^ ]*://; s/\\$//' "$precompiled.d" | xargs cat | sha256sum >"$precompiled.sum"
