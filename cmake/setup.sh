# Sourced by ./play and ./test: makes sure that all packages are there, installing only the missing ones.
packages="g++ clang-19 clang-tidy-19 libclang-rt-19-dev ca-certificates cmake ninja-build ccache mold pkg-config libsdl2-dev libsdl2-ttf-dev libicu-dev libsdl2-image-dev libsdl2-mixer-dev
libepoxy-dev libegl1 libgl1-mesa-dri libglm-dev librecast-dev libcurl4-openssl-dev libasio-dev libcpp-httplib-dev libsqlite3-dev libpng-dev
libssl-dev nlohmann-json3-dev libgtest-dev libbenchmark-dev fonts-noto-core fonts-noto-cjk
fonts-noto-color-emoji fonts-quicksand fonts-nanum"

missing=""
for package in $packages; do
  dpkg-query -W -f='${Status}' "$package" 2>/dev/null | grep -q 'ok installed' || missing="$missing $package"
done

if [ -n "$missing" ]; then
  as_root=""
  [ "$(id -u)" = 0 ] || as_root=sudo
  if ! command -v apt-get >/dev/null || { [ -n "$as_root" ] && ! command -v sudo >/dev/null; }; then
    echo "These packages are missing, and can't be installed from here:$missing" >&2
    exit 1
  fi
  echo "Installing:$missing"
  $as_root apt-get update -qq &&
    $as_root env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends $missing >/dev/null || {
    echo "Installing failed; these packages are needed:$missing" >&2
    exit 1
  }
fi

# A build takes about 1 GB of memory a job: no more jobs than the machine can hold. The caller may ask for fewer.
export jobs=${jobs:-$(awk -v cores="$(nproc)" '/MemAvailable/ {n = int($2 / 1000000); if (n < 1) n = 1; print n < cores ? n : cores}' /proc/meminfo)}
