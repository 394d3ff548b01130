# Reads what the test programs printed, shows the tests that failed and counts all of them.
/\[ RUN      \] / { test = $NF; text = ""; next }
/\[       OK \] / && test { test = ""; passed++; next }
/\[  SKIPPED \] / && test { test = ""; skipped++; next }
/\[  FAILED  \] / && test { test = ""; failed++; failedIn = FILENAME; print text $0; next }
/^\[ LIST \] / { print substr($0, 10); next } # to be read, whether the test fails or not
# A crash within a test, or something wrong at the end of the program, such as a leak.
/^\[ ENDED \] / && (test || failedIn != FILENAME) {
    sub(".*/", "", FILENAME)
    print text "[  FAILED  ] " (test ? test : FILENAME) " ended" substr($0, 10)
    test = ""
    failed++
    next
}
{ text = text $0 "\n" }
END {
    if (!(passed + failed + skipped)) {
        print "No test has such a name"
        exit 1
    }
    print passed + 0 " passed, " failed + 0 " failed" (skipped ? ", " skipped " skipped" : "")
    exit failed > 0
}
