# Reads what the test programs printed, shows the tests that failed and counts all of them.
/\[ RUN      \] / { text = ""; running = 1; next }
/\[       OK \] / && running { running = 0; passed++; next }
/\[  SKIPPED \] / && running { running = 0; skipped++; next }
/\[  FAILED  \] / && running { running = 0; failed++; failedHere = FILENAME; print text $0; next }
# A crash within a test, or something wrong at the end of the program, such as a leak.
/^\[ ENDED \] / && (running || failedHere != FILENAME) { running = 0; failed++; print text FILENAME " " $0; next }
{ text = text $0 "\n" }
END {
    if (!(passed + failed + skipped)) {
        print "No test has such a name"
        exit 1
    }
    print passed + 0 " passed, " failed + 0 " failed" (skipped ? ", " skipped " skipped" : "")
    exit failed > 0
}
