#!/bin/sh
# Fetches icons and fonts into a folder. Each build asks for them, but only the first needs a network.
set -e
cd "$(dirname "$0")"
[ "$1/stamp" -nt package-lock.json ] && exit
mkdir -p "$1"
cp package.json package-lock.json "$1"
npm ci --no-audit --no-fund --prefix "$1"
touch "$1/stamp"
