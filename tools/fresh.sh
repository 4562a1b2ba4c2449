#!/usr/bin/env bash
# Runs ./test as on a new machine, in a Debian that has nothing yet: tools/fresh.sh trixie
cd "$(dirname "${BASH_SOURCE[0]}")/.." || exit 1
exec mmdebstrap --variant=minbase --include=ca-certificates \
    --customize-hook='mkdir "$1/vantrel" && git archive HEAD | tar -x -C "$1/vantrel"' \
    --customize-hook='chroot "$1" /vantrel/test' "$1" /dev/null
