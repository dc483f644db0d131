# Sourced by the scripts.
PATH=/usr/bin:$PATH # what install.sh installs, before the tools of pip, Conda or Homebrew

# For --help it prints the first comment of the script, which tells its arguments.
if [ "${1:-}" = --help ]; then
    sed -n '2,/^[^#]/s/^# \?//p' "$0"
    exit
fi
