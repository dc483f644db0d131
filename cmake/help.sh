# Sourced by the scripts: for --help it prints the first comment of the script, which tells its arguments.
if [ "${1:-}" = --help ]; then
    sed -n '2,/^[^#]/s/^# \?//p' "$0"
    exit
fi
