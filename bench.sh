#!/usr/bin/env bash
# Builds and runs the measurements.
#   ./bench [--benchmark_filter=Name]
set -euo pipefail
root=$(cd "$(dirname "$0")" && pwd)
"$root/tools/build" bench bench libbenchmark-dev rapidjson-dev
cd "$root"
exec "$root/build/bench/bench" "$@"
