// What the thread sanitizer need not report. Other builds never ask.
extern "C" const char* __tsan_default_suppressions() {
    return "race:swrast_dri.so\n"  // the software driver, which it can't see into
           "race:libgallium\n"
           "thread:HttpServer\n";  // of a test that ends its program in the middle of an answer
}
