# What the code calls the fields of the records that it reads and writes, for JsonFields: io.Int32(_coins) is "_coins",
# and io.Byte(role) in a loop over `roles` is "roles".
function field_of(words) {
    sub(/^\*/, "", words)
    if (match(words, /^[A-Za-z0-9_]+/) && substr(words, 1, RLENGTH) == each)
        return all substr(words, RLENGTH + 1)
    return words
}
BEGIN {
    print "#include \"world/records/json_archive.h\"\n"
    print "static constexpr JsonFields::FieldName kNames[] = {"
}
/for \(.* : .*\)$/ {
    each = all = $0
    sub(/ : .*/, "", each); sub(/.*[^A-Za-z0-9_]/, "", each)
    sub(/.* : /, "", all); sub(/\)$/, "", all)
    if (all !~ /^[A-Za-z0-9_.:]+$/) all = each
}
{
    rest = $0
    column = 1
    while (match(rest, /io\.[A-Z][A-Za-z0-9]*\([*A-Za-z_][^,)]*/)) {
        call = substr(rest, RSTART, RLENGTH)
        at = column + RSTART - 1
        column += RSTART + RLENGTH - 1
        rest = substr(rest, RSTART + RLENGTH)
        printf "    {\"%s\", %d, %d, \"%s\"},\n", FILENAME, FNR, at, field_of(substr(call, index(call, "(") + 1))
    }
}
END { print "};\n\nstd::span<const JsonFields::FieldName> JsonFields::Names() { return kNames; }" }
