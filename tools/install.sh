#!/usr/bin/env bash
# Installs what tools/packages.txt names and is missing. Asks for nothing when all is there.
set -euo pipefail
cd "$(dirname "$0")"
missing=()
for package in $(grep -v '^#' packages.txt); do
    dpkg-query -W -f='${Status}' "$package" 2>/dev/null | grep -q 'ok installed' || missing+=("$package")
done
[ ${#missing[@]} -eq 0 ] && exit 0
echo "Installing, which can take some minutes: ${missing[*]}"
install="apt-get update -qq && DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends ${missing[*]} >/dev/null"
if [ "$(id -u)" = 0 ]; then sh -c "$install"
elif command -v sudo >/dev/null && sudo true; then sudo sh -c "$install"
else  # no sudo, or it is there and this user may not use it, as on a Debian whose root has a password
    echo "Root's password is needed."
    su -l -c "$install"
fi
