// Known false reports of the thread sanitizer. Other builds never call this.
extern "C" const char* __tsan_default_suppressions() {
    return "race:swrast_dri.so\n"  // the software driver, which is built without the sanitizer
           "race:libgallium\n"
           "thread:HttpServer\n";  // a test ends its program while this thread is sending a reply
}
