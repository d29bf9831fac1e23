// Known false reports of the sanitizers. Other builds never call these functions.
extern "C" const char* __lsan_default_suppressions() { return "leak:libgallium\n"; }  // the software driver, if it compiles a new shader
extern "C" const char* __tsan_default_suppressions() {
    return "race:swrast_dri.so\n"  // the software driver, which is built without the sanitizer
           "race:libgallium\n"
           "thread:HttpServer\n";  // a test ends its program while this thread is sending a reply
}
