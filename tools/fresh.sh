#!/usr/bin/env bash
# Runs ./test on what is committed as on a new machine, in a Debian that has nothing yet: tools/fresh.sh trixie
cd "$(dirname "${BASH_SOURCE[0]}")/.." || exit 1
export TMPDIR=/var/tmp  # it takes 11 GB, and /tmp may be memory
# It asks for packages as this machine does, and waits two minutes for who doesn't answer. What it mounts and starts
# ends with it.
exec mmdebstrap --mode=unshare --variant=minbase --include=ca-certificates \
    --aptopt="$(apt-config dump Acquire::http Acquire::https Acquire::Check-Date Acquire::Check-Valid-Until)" \
    --aptopt='Acquire::Retries "8"' \
    --customize-hook='tar -x -C "$1"' --customize-hook='chroot "$1" /vantrel/test' \
    "$1" /dev/null < <(git archive --prefix=vantrel/ HEAD)
