#!/usr/bin/env bash
# Called by ./test after the build: fails if clang-tidy finds anything in the C++ files that differ from where this
# branch left main, everywhere or in the given folders.
set -o pipefail
cd "$(dirname "$(realpath "$0")")/.."

# New files first, then those with the most new lines: a hundred take a minute or two.
base=$(git merge-base main HEAD 2>/dev/null) || base=HEAD
changed=$({
  git ls-files --others --exclude-standard -- "$@"
  git diff --numstat --no-renames --diff-filter=d "$base" -- "$@" | sort -rn | cut -f3
} 2>/dev/null | grep '\.[ch]pp$' | head -n 100)
[ -n "$changed" ] || exit 0
echo "clang-tidy checks the changed files: $(wc -l <<<"$changed")"

# Each is read with the first unit that the build has compiled from it, and only what it says itself counts.
units=$(ninja -C build/dev -t deps | awk -v folders="/($(IFS='|' && echo "$*"))" '
  NR == FNR { changed["../../" $1]; next }
  /^[^ ]/ { unit = "" }
  !unit && /cpp$/ { unit = "build/dev/" $1 }
  $1 in changed && unit ~ folders { print unit; delete changed[$1] }' <(echo "$changed") - | uniq) || exit
lines=$(sed 's,.*,{"name":"/&"},' <<<"$changed" | paste -sd,)
xargs -r -P "${jobs:-$(nproc)}" -n 1 clang-tidy-19 -p build/dev --quiet --warnings-as-errors='*' \
  --line-filter="[$lines]" <<<"$units" 2>&1 | sed '/^[0-9]* warnings* generated\.$/d'
