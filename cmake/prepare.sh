# Sourced by the commands at the top of the repository: installs what is missing and builds.
set -euo pipefail

tools=(cmake ninja-build clang-19 libclang-rt-19-dev mold ccache pkg-config protobuf-compiler)
libraries=(
  libstdc++-12-dev libasio-dev libcurl4-openssl-dev libssl-dev nlohmann-json3-dev libfast-float-dev libbullet-dev
  libsdl2-dev libgles-dev libegl-dev libegl-mesa0 libgl1-mesa-dri libpng-dev libopenal-dev libsndfile1-dev
  libgtest-dev libgmock-dev libfreetype-dev libharfbuzz-dev libimgui-dev libpugixml-dev
  libprotobuf-dev libavcodec-dev libavformat-dev libswscale-dev librecast-dev libmeshoptimizer-dev libdw-dev
)

# print_help COMMAND: the comment at its top.
print_help() {
  sed -n '2,/^[^#]/s/^# \?//p' "$1"
}

as_root() {
  if [ "$(id -u)" -eq 0 ]; then "$@"; else sudo "$@"; fi
}

install_missing() {
  local missing=()
  for package in "${tools[@]}" "${libraries[@]}" "$@"; do
    dpkg-query -W -f '${db:Status-Status}' "$package" 2>/dev/null | grep -qx installed || missing+=("$package")
  done
  [ ${#missing[@]} -eq 0 ] && return
  echo "installing ${missing[*]}" >&2
  as_root apt-get update -qq
  as_root env DEBIAN_FRONTEND=noninteractive apt-get install -qq -y --no-install-recommends "${missing[@]}" >&2
}

# prepare_arm64: installs an emulator, and unpacks (not installs) Debian's libraries for 64-bit ARM into build/.
prepare_arm64() {
  install_missing mmdebstrap qemu-user
  local root=build/arm64-libraries mode=root link
  [ "$(cat "$root/packages" 2>/dev/null)" != "${libraries[*]}" ] || return 0
  # By itself, mmdebstrap would leave other users files that they do not own.
  [ "$(id -u)" -eq 0 ] || mode=chrootless
  rm -rf "$root"
  mkdir -p build
  # They come from the same mirror as this machine's own packages, and in the same way.
  as_root apt-get update -qq
  apt-get indextargets --format 'deb $(REPO_URI) $(RELEASE) $(COMPONENT)' 'Created-By: Packages' 'Origin: Debian' |
    mmdebstrap --mode="$mode" --variant=extract --architectures=arm64 --include="${libraries[*]}" \
      --aptopt="$(apt-config dump Acquire)" '' "$root" - >&2
  # Their links may not lead to this machine's files.
  find "$root" -lname '/*' | while read -r link; do
    ln -sfrT "$root$(readlink "$link")" "$link"
  done
  echo "${libraries[*]}" >"$root/packages"
}

# build PRESET [TARGET...]
build() {
  local preset=$1
  shift
  [ "$preset" != arm64 ] || prepare_arm64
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
