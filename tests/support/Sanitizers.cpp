// Known false reports of the thread sanitizer. Other builds never call this.
extern "C" const char* __tsan_default_suppressions() {
    return "race:swrast_dri.so\n"  // the software driver, which it can't see into
           "race:libgallium\n"
           "thread:HttpServer\n";  // of a test that ends its program in the middle of an answer
}
