# To play and to test: ./play and ./test. Here is what keeps the sources in order.
.PHONY: run test format tidy

run:
	@./play
test:
	@./test

# After a build, looks for faults in the files named: make tidy FILES=src/engine/loop/Loop.cpp
FILES ?= $(shell git ls-files 'src/*.cpp')
tidy:
	@mkdir -p build/tidy
	@sed -E 's|("command": ").*/c\+\+ |\1c++ |; s|[^ ]*/cmake_pch\.hxx|$(CURDIR)/src/Prefix.h|; s/-fpch-preprocess//' \
	    build/compile_commands.json > build/tidy/compile_commands.json
	@echo $(FILES) | xargs -n2 -P$$(nproc) clang-tidy --quiet -p build/tidy 2>/dev/null

format:
	git ls-files 'src/*.h' 'src/*.cpp' 'tests/*.h' 'tests/*.cpp' | xargs clang-format -i
