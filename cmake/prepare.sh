# Sourced by the commands at the top of the repository: installs what is missing and builds.
set -euo pipefail

packages=(
  cmake ninja-build clang-19 libclang-rt-19-dev libstdc++-12-dev mold ccache pkg-config
  libasio-dev libcurl4-openssl-dev libssl-dev nlohmann-json3-dev libbullet-dev libsdl2-dev
  libgles-dev libegl-dev libegl-mesa0 libgl1-mesa-dri libpng-dev libopenal-dev libsndfile1-dev libgtest-dev
  libgmock-dev libfreetype-dev libharfbuzz-dev libimgui-dev libtinygltf-dev libpugixml-dev libprotobuf-dev protobuf-compiler
  libavcodec-dev libavformat-dev libswscale-dev librecast-dev libmeshoptimizer-dev libdw-dev
)

install_missing() {
  local missing=()
  for package in "${packages[@]}" "$@"; do
    dpkg-query -W -f '${db:Status-Status}' "$package" 2>/dev/null | grep -qx installed || missing+=("$package")
  done
  [ ${#missing[@]} -eq 0 ] && return
  echo "installing ${missing[*]}" >&2
  local as_root=()
  [ "$(id -u)" -eq 0 ] || as_root=(sudo)
  "${as_root[@]}" apt-get update -qq
  "${as_root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -qq -y --no-install-recommends "${missing[@]}" >&2
}

# build PRESET [TARGET...]
build() {
  local preset=$1
  shift
  cmake --preset "$preset" >/dev/null
  cmake --build --preset "$preset" ${1:+--target "$@"}
}

# convert_content PRESET [CONTENT]: converts the tables and action scripts into the binary forms that the game reads.
# Fails if a check complains, after it has converted all that it can.
convert_content() {
  local failed=0 tool
  build "$1" tables scripts >&2 || exit
  for tool in tables scripts; do
    "build/$1/demo/tools/$tool/$tool" "${2:-demo/content}" || failed=1
  done
  return $failed
}
