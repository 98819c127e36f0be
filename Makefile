# make run: play.  make test: all tests.  Both install what is missing (Debian 12) and build first.
.PHONY: run test build packages format tidy

run: build
	@if [ -z "$$DISPLAY$$WAYLAND_DISPLAY" ]; then \
	    echo "There is no display: start a desktop session, or use build/bowling --headless."; exit 1; fi
	@build/bowling server > build/server.log 2>&1 & server=$$!; trap "kill $$server 2>/dev/null" EXIT; \
	    while kill -0 $$server 2>/dev/null && ! grep -q listens build/server.log; do sleep 0.05; done; build/bowling

test: build
	ctest --test-dir build --output-on-failure -j$$(nproc)

build: packages
	@[ -f build/build.ninja ] || cmake -S . -B build -G Ninja
	@cmake --build build

packages:
	@tools/install.sh

# After a build, looks for faults in the files named: make tidy FILES=src/engine/loop/Loop.cpp
FILES ?= $(shell git ls-files 'src/*.cpp')
tidy:
	@mkdir -p build/tidy
	@sed -E 's|("command": ").*/c\+\+ |\1c++ |; s|[^ ]*/cmake_pch\.hxx|$(CURDIR)/src/Prefix.h|; s/-fpch-preprocess//' \
	    build/compile_commands.json > build/tidy/compile_commands.json
	@echo $(FILES) | xargs -n2 -P$$(nproc) clang-tidy --quiet -p build/tidy 2>/dev/null

format:
	git ls-files 'src/*.h' 'src/*.cpp' 'tests/*.h' 'tests/*.cpp' | xargs clang-format -i
