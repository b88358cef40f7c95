# Sourced by ./run and ./test.

# Installs the packages of packages.txt that are missing.
install_packages() {
  local wanted missing
  wanted=$(sed 's/#.*//' packages.txt)
  missing=$(comm -23 <(printf '%s\n' $wanted | sort) \
    <(dpkg-query -W -f '${db:Status-Status} ${Package}\n' $wanted 2>/dev/null | sed -n 's/^installed //p' | sort))
  [[ $missing ]] || return 0

  local install="apt-get install -y --no-install-recommends ${missing//$'\n'/ }" as_root=""
  ((EUID == 0)) || as_root=$(command -v sudo || echo false)
  $as_root apt-get update && $as_root env DEBIAN_FRONTEND=noninteractive $install && return

  echo "Packages are missing. Install them as root, then call this again:"
  echo "$install"
  exit 1
} >&2

# One job a core, but no more than memory allows: a file with sanitizers takes up to 0.9 GB to compile.
default_jobs() {
  local cores gigabytes
  cores=$(nproc)
  gigabytes=$(awk '/^MemAvailable/ { print int($2 / 1e6) }' /proc/meminfo)
  echo $((gigabytes < 1 ? 1 : gigabytes < cores ? gigabytes : cores))
}

# build run|test|long TARGET...
build() {
  local type=$1 folder=build/$1
  shift
  mkdir -p "$folder"
  {
    flock 9  # one build at a time in a folder
    # A folder that was moved or copied still names the place that it came from.
    [[ -f $folder/build.ninja && $(sed -n 's/^CMAKE_HOME_DIRECTORY:.*=//p' "$folder/CMakeCache.txt") -ef . ]] ||
      cmake --fresh -G Ninja -S . -B "$folder" -DCMAKE_BUILD_TYPE="$type"
    ninja -C "$folder" -j "$JOBS" "$@"
  } 9<"$folder"
} >&2

install_packages
JOBS=${JOBS:-$(default_jobs)}
