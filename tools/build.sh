#!/usr/bin/env bash
# tools/build.sh [TARGET]: installs what is missing, then builds that, or all.
set -euo pipefail
cd "$(dirname "$0")/.."
tools/install.sh
[ -f build/build.ninja ] || cmake -S . -B build -G Ninja
cmake --build build --target "${1:-all}"
