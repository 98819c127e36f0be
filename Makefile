# make run: play.  make test: all tests.  Both install what is missing (Debian 12) and build first.
.PHONY: run test build packages format

run: build
	@if [ -z "$$DISPLAY$$WAYLAND_DISPLAY" ]; then \
	    echo "There is no display: start a desktop session, or use build/bowling --headless."; exit 1; fi
	@build/bowling server & server=$$!; trap "kill $$server" EXIT; build/bowling

test: build
	ctest --test-dir build --output-on-failure -j$$(nproc)

build: packages
	@[ -f build/build.ninja ] || cmake -S . -B build -G Ninja
	@cmake --build build

packages:
	@tools/install.sh

format:
	git ls-files 'src/*.h' 'src/*.cpp' 'tests/*.h' 'tests/*.cpp' | xargs clang-format -i
